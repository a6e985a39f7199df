namespace Zephra;

/// <summary>Warns the player if progress can't be saved because the disk refuses it: once during play, and again before quitting.</summary>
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
    /// Whether the game may quit at once. If progress isn't saved, the player is asked first, except in a minimised window, where the
    /// question couldn't be seen, or when trying to quit again while the question is open.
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
        await CommonTwoButtonPopup.Open("SORRY!", "Your progress isn't saved.\nQuit anyway?", "KEEP PLAYING", "QUIT") == true;
}
