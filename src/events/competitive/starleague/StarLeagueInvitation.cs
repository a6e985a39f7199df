namespace Zephra;

/// <summary>Leads the player from the lobby to the star league.</summary>
static class StarLeagueInvitation
{
    /// <summary>Whether the player has already seen that the result can't be loaded.</summary>
    static readonly PerPlayer<bool> hasFailed = new();

    /// <summary>Announces the ranking, and shows the table. Returns whether a level begins then.</summary>
    public static async Task<bool> Invite(TabMainPageHome home)
    {
        await StarLeagueAlarmPopup.Open();
        return await ShowTableAndPlay(home);
    }

    /// <summary>
    /// Shows the table, and then offers a level in which the player can win stars. Returns whether the level begins. Players without a name
    /// aren't offered a level, as they can't join the league. Players who have cleared all levels aren't either, as clearing the last level
    /// again wouldn't count.
    /// </summary>
    public static async Task<bool> ShowTableAndPlay(TabMainPageHome home)
    {
        await ShowStarLeaguePopup();
        return UserNickNameManager.HasName() && !(Root.Data.HasClearedAll && GameMode.Lobby.IsMain)
            && await home.OpenReadyPopupAndPlayAsync();
    }

    /// <summary>Shows the table, and then a bundle that helps the player in the league, if there's one for them.</summary>
    public static async Task ShowStarLeaguePopup()
    {
        // The invitation may have been open all night, and the ranking may be over by now. A player who took part still sees the result.
        if (!StarLeagueManager.CanShow && !StarLeagueManager.IsFinished) return;
        await StarLeaguePopup.Open();
        if (VictoriousBundleManager.CanShowPopup()) await VictoriousBundlePopup.Open(How.EVENT_EXPOSURE);
    }

    /// <summary>
    /// Whether to show the player the result of their ranking, which is over. If the table can't be loaded, they're told so once. The game
    /// tries again at each visit to the lobby, and shows the result as soon as it has the table.
    /// </summary>
    public static bool IsResultDue() => StarLeagueManager.IsFinished && !StarLeagueManager.IsResultPopupExposedThisSession
        && GlobalNetworkChecker.IsReachable && (!hasFailed.Value || FirebaseRanking.AmIInTable);

    public static async Task ShowResult()
    {
        await StarLeaguePopup.Open();
        hasFailed.Value = StarLeagueManager.IsFinished && !StarLeagueManager.IsResultPopupExposedThisSession;
    }
}
