using QarthModule.ChampionsLeague;

namespace Zephra;

/// <summary>Announces the golden cup and shows its result, in the lobby and on the cup's own page.</summary>
static class GoldenCupInvitation
{
    /// <summary>The table whose result the player couldn't see. An updated table is a new object.</summary>
    static readonly PerPlayer<ChampionsLeagueTableInfo?> failed = new();

    static bool IsThere => PageManager.CurrentPage is GoldenCupPage;

    // ---- The end ----

    /// <summary>
    /// Whether the player still has to see the result of their cup, or to fetch its reward. If the table can't be loaded, they're told so
    /// once. The game tries again at each visit to the lobby, and shows the result as soon as it has the table.
    /// </summary>
    public static bool IsResultDue() => GoldenCupManager.IsFinished ? !ReferenceEquals(GoldenCupManager.TableInfo, failed.Value)
        : GoldenCupManager.IsPrizeWaiting;

    /// <summary>
    /// Shows how the cup has ended, or fetches the reward. Returns whether the player is on the way back to the lobby, where the next cup
    /// begins.
    /// </summary>
    public static async Task<bool> ShowResult()
    {
        if (GoldenCupManager.IsFinished) return await ShowTable();
        await GoldenCupManager.FetchPrize();
        return false;
    }

    /// <summary>
    /// Shows the player's table. After the season's end the reward is claimed there, and the table is removed. If the claim fails, the
    /// table stays and is shown again later. Returns whether the player is on the way back to the lobby.
    /// </summary>
    public static async Task<bool> ShowTable()
    {
        await GoldenCupPopup.Open();
        if (GoldenCupManager.IsFinished) failed.Value = GoldenCupManager.TableInfo;
        CoinBar.DrawAllCoinInstantly();
        if (GoldenCupManager.IsParticipant || !IsThere) return false;
        PageManager.Change(nameof(MainPage));
        return true;
    }

    // ---- The start ----

    /// <summary>
    /// Announces each cup once to a player who may take part, and takes them to its page. A player who has never played for the cup is also
    /// shown the icon that leads there. Returns whether the player is on the way to the page.
    /// </summary>
    public static async Task<bool> LeadToCup(TabMainPageHome home)
    {
        bool isNew = GoldenCupManager.CanShowTutorial;
        if (!GoldenCupManager.CanParticipate || !isNew && GoldenCupManager.DidShowAlarmPopupThisSeason) return false;
        await GoldenCupAlarmPopup.Open();
        home.ArrangeIcons();
        if (isNew && home.Owner.Find(nameof(IconGoldenCup)) is { IsLive: true } icon) await GoldenCupTutorialPopup.Open(icon.Offset);
        PageManager.Change(nameof(GoldenCupPage));
        return true;
    }

    /// <summary>Announces the cup on its own page, and offers the first round. Returns whether that round begins.</summary>
    public static async Task<bool> InviteToPlay(TabMainPageHome home)
    {
        await GoldenCupAlarmPopup.Open();
        return await home.OpenReadyPopupAndPlayAsync();
    }
}
