namespace Zephra;

/// The device is offline.
public sealed class ConnectedFailPopup() : NoticePopup("Please check your internet connection")
{
    public static Task Open() => Open<ConnectedFailPopup>();
}
