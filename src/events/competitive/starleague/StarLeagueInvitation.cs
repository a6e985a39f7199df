namespace Zephra;

/// <summary>Where the lobby leads the player to the star league.</summary>
static class StarLeagueInvitation
{
    public static async Task Invite(TabMainPageHome home)
    {
        StarLeagueManager.SetPopupIndex();
        await StarLeagueAlarmPopup.Open();
        await Show(isInvited: true);
        home.ArrangeIcons();
    }

    /// <summary>The table, and what helps to climb in it. Who is only invited is asked for his name when he comes by himself.</summary>
    public static async Task Show(bool isInvited = false)
    {
        if (isInvited && !StarLeagueManager.CanShow) return; // the invitation was open all night, and the league is over
        await StarLeaguePopup.Open(isInvited);
        if (VictoriousBundleManager.CanShowPopup()) await VictoriousBundlePopup.Open(How.EVENT_EXPOSURE);
    }

    public static bool IsResultDue() => StarLeagueManager.IsFinished && !StarLeagueManager.IsResultPopupExposedThisSession;

    public static Task ShowResult()
    {
        StarLeagueManager.IsResultPopupExposedThisSession = true;
        return StarLeaguePopup.Open();
    }
}
