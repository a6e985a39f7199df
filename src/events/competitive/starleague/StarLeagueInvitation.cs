namespace Zephra;

/// <summary>Where the lobby leads the player to the star league.</summary>
static class StarLeagueInvitation
{
    /// <summary>True where a level begins.</summary>
    public static async Task<bool> Invite(TabMainPageHome home)
    {
        await StarLeagueAlarmPopup.Open();
        return await ShowTableAndPlay(home);
    }

    /// <summary>
    /// With the table he's in the league, and stars are won in levels. True where one begins. Who gives no name isn't in it, and stays. So
    /// does a player who has cleared all levels: the last one, once more, wouldn't count.
    /// </summary>
    public static async Task<bool> ShowTableAndPlay(TabMainPageHome home)
    {
        await ShowStarLeaguePopup();
        return UserNickNameManager.HasName() && !TabMainPageHome.IsAtEnd && await home.OpenReadyPopupAndPlayAsync();
    }

    /// <summary>The table, and what helps to climb in it.</summary>
    public static async Task ShowStarLeaguePopup()
    {
        // The invitation may have been open all night. Who was in a league that's over sees how it has ended.
        if (!StarLeagueManager.CanShow && !StarLeagueManager.IsFinished) return;
        await StarLeaguePopup.Open();
        if (VictoriousBundleManager.CanShowPopup()) await VictoriousBundlePopup.Open(How.EVENT_EXPOSURE);
    }

    /// <summary>His league is over. It's shown at each visit until its table has come: the services may have failed.</summary>
    public static bool IsResultDue() => StarLeagueManager.IsFinished && !StarLeagueManager.IsResultPopupExposedThisSession
        && GlobalNetworkChecker.IsReachable;
}
