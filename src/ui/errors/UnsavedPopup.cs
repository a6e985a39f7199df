namespace Zephra;

/// <summary>The disk refuses what the player has reached.</summary>
public sealed class UnsavedPopup() : NoticePopup("Your progress can't be saved.\nIs there room left on your disk?")
{
    public static Task Open() => Open<UnsavedPopup>();
}
