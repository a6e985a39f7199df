namespace Zephra;

/// <summary>Leads the player from the lobby to the star league.</summary>
static class StarLeagueInvitation
{
    /// <summary>Announces the ranking, and shows the table. Returns whether a level begins then.</summary>
    public static async Task<bool> Invite(TabMainPageHome home)
    {
        await StarLeagueAlarmPopup.Open();
        return await ShowTableAndPlay(home);
    }

    /// <summary>
    /// Shows the table, with which the player joins the league, and then offers a level to win stars in. Returns whether the level begins.
    /// No level is offered to a player who hasn't given a name, as he isn't in the league, or to one who has cleared all levels, as the
    /// last one wouldn't count again.
    /// </summary>
    public static async Task<bool> ShowTableAndPlay(TabMainPageHome home)
    {
        await ShowStarLeaguePopup();
        return UserNickNameManager.HasName() && !TabMainPageHome.IsAtEnd && await home.OpenReadyPopupAndPlayAsync();
    }

    /// <summary>Shows the table, and then a bundle that helps the player in the league, if there's one for him.</summary>
    public static async Task ShowStarLeaguePopup()
    {
        // The invitation may have been open all night, and the league may be over by now. A player who took part still sees the result.
        if (!StarLeagueManager.CanShow && !StarLeagueManager.IsFinished) return;
        await StarLeaguePopup.Open();
        if (VictoriousBundleManager.CanShowPopup()) await VictoriousBundlePopup.Open(How.EVENT_EXPOSURE);
    }

    /// <summary>
    /// Whether the player's league is over and he still has to see the result. The table comes up at each visit to the lobby until it has
    /// been loaded once: the services may fail.
    /// </summary>
    public static bool IsResultDue() => StarLeagueManager.IsFinished && !StarLeagueManager.IsResultPopupExposedThisSession
        && GlobalNetworkChecker.IsReachable;
}
