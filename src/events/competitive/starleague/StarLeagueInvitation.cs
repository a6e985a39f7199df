namespace Zephra;

/// <summary>Where the lobby leads the player to the star league.</summary>
static class StarLeagueInvitation
{
    /// <summary>With the table he's in the league.</summary>
    public static async Task Invite()
    {
        if (await StarLeagueAlarmPopup.Open()) await Show();
    }

    /// <summary>The table, and what helps to climb in it.</summary>
    public static async Task Show()
    {
        if (!StarLeagueManager.CanShow) return; // the invitation was open all night, and the league is over
        await StarLeaguePopup.Open();
        if (VictoriousBundleManager.CanShowPopup()) await VictoriousBundlePopup.Open(How.EVENT_EXPOSURE);
    }

    /// <summary>At each visit until he has it: the services may have failed at the last one.</summary>
    public static bool IsPrizeDue() => StarLeagueManager.HasWon && GlobalNetworkChecker.IsReachable;

    /// <summary>It has brought him nothing.</summary>
    public static bool IsEndToTell() => StarLeagueManager.IsFinished && !StarLeagueManager.HasWon
        && !StarLeagueManager.IsResultPopupExposedThisSession && GlobalNetworkChecker.IsReachable;

    public static Task ShowResult()
    {
        StarLeagueManager.IsResultPopupExposedThisSession = true;
        return StarLeaguePopup.Open();
    }
}
