namespace Zephra;

/// Where the lobby leads the player to the star league.
static class StarLeagueInvitation
{
    public static async Task Invite(TabMainPageHome home)
    {
        StarLeagueManager.SetPopupIndex();
        await StarLeagueAlarmPopup.Open();
        await Show();
        home.ArrangeIcons();
    }

    /// The table, and what helps to climb in it.
    public static async Task Show()
    {
        await StarLeaguePopup.Open();
        if (VictoriousBundleManager.CanShowPopup()) await VictoriousBundlePopup.Open(How.EVENT_EXPOSURE);
    }

    public static bool IsResultDue() => StarLeagueManager.IsFinished && !StarLeagueManager.IsResultPopupExposedThisSession;

    public static Task ShowResult()
    {
        StarLeagueManager.IsResultPopupExposedThisSession = true;
        return StarLeaguePopup.Open();
    }
}
