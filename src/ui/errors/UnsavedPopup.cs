namespace Zephra;

/// <summary>Tells the player that progress can't be written to the disk.</summary>
public sealed class UnsavedPopup() : NoticePopup("Your progress can't be saved.\nIs there room left on your disk?")
{
    public static Task Open() => Open<UnsavedPopup>();
}
