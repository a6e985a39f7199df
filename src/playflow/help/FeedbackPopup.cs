namespace Zephra;

/// <summary>Asks what is missing in the game, and opens the help pages, where the player can write to the studio.</summary>
public sealed class FeedbackPopup()
    : PicturePopup("img_feedback", "WHAT'S MISSING?", "Write to us, and we'll make it better.", "LATER", "WRITE", Help.ShowHelp)
{
    protected override bool IsDestroyAfterClose => true;

    public static Task<bool> Open() => Ask<FeedbackPopup>();
}
