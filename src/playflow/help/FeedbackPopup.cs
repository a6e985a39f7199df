namespace Zephra;

/// <summary>Asks what could be better, and leads to those who listen.</summary>
public sealed class FeedbackPopup()
    : PicturePopup("img_feedback", "WHAT'S MISSING?", "Write to us, and we'll make it better.", "LATER", "WRITE")
{
    protected override bool IsDestroyAfterClose => true;

    public static async Task<bool> Open()
    {
        bool isWriting = await Open<FeedbackPopup>();
        if (isWriting) Help.ShowHelp();
        return isWriting;
    }
}
