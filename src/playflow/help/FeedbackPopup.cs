namespace Zephra;

/// <summary>Asks what could be better, and leads to those who listen.</summary>
public sealed class FeedbackPopup()
    : PicturePopup("img_feedback", "WHAT'S MISSING?", "Write to us, and we'll make it better.", "LATER", "WRITE", Help.ShowHelp)
{
    protected override bool IsDestroyAfterClose => true;

    public static Task<bool> Open() => Ask<FeedbackPopup>();
}
