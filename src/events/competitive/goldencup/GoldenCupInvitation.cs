namespace Zephra;

/// <summary>How the lobby, and the cup's own page, lead the player to the cup.</summary>
static class GoldenCupInvitation
{
    static readonly PerPlayer<bool> hasShownFirstTrophy = new();

    // ---- The end ----

    static bool HasPrize => GoldenCupManager.HasWon || GoldenCupManager.IsPrizeWaiting;

    public static bool IsPrizeDue() => HasPrize && GlobalNetworkChecker.IsReachable;

    /// <summary>It has brought him nothing.</summary>
    public static bool IsEndToTell() => GoldenCupManager.IsFinished && !HasPrize && GlobalNetworkChecker.IsReachable;

    public static bool IsResultDue() => GoldenCupManager.IsFinished || GoldenCupManager.IsPrizeWaiting;

    public static async Task ShowResult(TabMainPageHome home)
    {
        if (GoldenCupManager.IsFinished) await ShowTable();
        else await GoldenCupManager.FetchPrize();
    }

    /// <summary>When it has ended, the next season begins from the lobby.</summary>
    static async Task ShowTable()
    {
        await GoldenCupPopup.Open();
        CoinBar.DrawAllCoinInstantly();
        if (GoldenCupManager.TableInfo == null && IsThere) PageManager.Change(nameof(MainPage), WayOn.GoldenCup);
    }

    // ---- The start ----

    static bool IsThere => PageManager.CurrentPage is GoldenCupPage;

    /// <summary>From the lobby to the cup's page, and there into the first round.</summary>
    public static async Task Invite(TabMainPageHome home)
    {
        bool isNewToHim = GoldenCupManager.CanShowTutorial;
        if (!await GoldenCupAlarmPopup.Open()) return;
        if (IsThere)
        {
            await home.OpenReadyPopupAndPlayAsync();
            return;
        }
        home.ArrangeIcons();
        if (isNewToHim && home.Owner.Find(nameof(IconGoldenCup)) is { IsLive: true } icon)
            await GoldenCupTutorialPopup.Open(icon.Offset);
        PageManager.Change(nameof(GoldenCupPage));
    }

    public static async Task ShowTableOrBegin(TabGoldenCupPageHome home)
    {
        if (GoldenCupManager.IsParticipant) await ShowTable();
        else if (GoldenCupManager.CanParticipate)
        {
            if (await GoldenCupAlarmPopup.Open()) await home.OpenReadyPopupAndPlayAsync();
        }
    }

    /// <summary>The player has won his first trophy, and hasn't seen yet that it has brought him to a table.</summary>
    public static bool IsFirstTrophyNew => !hasShownFirstTrophy.Value && GoldenCupManager.GetCurrentRoundIndex() == 1;

    public static async Task ShowFirstTrophy()
    {
        if (!IsFirstTrophyNew) return;
        hasShownFirstTrophy.Value = true;
        await ShowTable();
    }
}
