namespace Zephra;

/// <summary>Tells the player when his progress can't be written to the disk: once while he plays, and again before he quits.</summary>
public sealed class UnsavedProgress : Component, IFrame
{
    bool isTold, isWarned;

    protected override void OnEnabled() => App.MayQuit += MayQuit;
    protected override void OnDisabled() => App.MayQuit -= MayQuit;

    public void OnFrame()
    {
        if (isTold || !Preferences.IsRefused || PageManager.CurrentPage == null) return;
        isTold = true;
        UnsavedPopup.Open().Forget();
    }

    /// <summary>
    /// Keeps the program open until the player has confirmed that he wants to quit without his progress. A minimised window doesn't ask, as
    /// nobody would see it. Quitting for a second time counts as the confirmation.
    /// </summary>
    bool MayQuit()
    {
        Preferences.Flush();
        if (!Preferences.IsRefused || App.IsPaused || isWarned) return true;
        isWarned = true;
        Warn().Forget();
        return false;
    }

    async Task Warn()
    {
        isWarned = await AskToLeave();
        if (isWarned) App.Quit();
    }

    internal static async Task<bool> AskToLeave() =>
        await CommonTwoButtonPopup.Open("SORRY!", "Your progress isn't saved.\nLeave all the same?", "KEEP PLAYING", "QUIT") == true;
}
