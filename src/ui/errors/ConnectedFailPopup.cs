namespace Zephra;

/// <summary>Tells the player that the computer is offline.</summary>
public sealed class ConnectedFailPopup() : NoticePopup("Please check your internet connection")
{
    public static Task Open() => Open<ConnectedFailPopup>();
}
