namespace Zephra;

/// <summary>How the lobby, and the cup's own page, lead the player to the cup.</summary>
static class GoldenCupInvitation
{
    static bool IsThere => PageManager.CurrentPage is GoldenCupPage;

    // ---- The end ----

    /// <summary>A cup that is over hasn't been shown yet, or a prize of it still waits to be fetched.</summary>
    public static bool IsResultDue() => GoldenCupManager.IsFinished || GoldenCupManager.IsPrizeWaiting;

    /// <summary>True where the player is on his way back to the lobby, from where the next cup begins.</summary>
    public static async Task<bool> ShowResult()
    {
        if (GoldenCupManager.IsFinished) return await ShowTable();
        await GoldenCupManager.FetchPrize();
        return false;
    }

    /// <summary>The table is gone as soon as its prize is claimed. If that fails, it stays, and is shown again.</summary>
    public static async Task<bool> ShowTable()
    {
        await GoldenCupPopup.Open();
        CoinBar.DrawAllCoinInstantly();
        if (GoldenCupManager.TableInfo != null || !IsThere) return false;
        PageManager.Change(nameof(MainPage));
        return true;
    }

    // ---- The start ----

    /// <summary>Once for each cup that he plays for, and until he knows the way. True where he's on his way to the cup's page.</summary>
    public static async Task<bool> LeadToCup(TabMainPageHome home)
    {
        bool isNewToHim = GoldenCupManager.CanShowTutorial;
        if (!GoldenCupManager.CanParticipate || !isNewToHim && GoldenCupManager.DidShowAlarmPopupThisSeason) return false;
        await GoldenCupAlarmPopup.Open();
        home.ArrangeIcons();
        if (isNewToHim && home.Owner.Find(nameof(IconGoldenCup)) is { IsLive: true } icon) await GoldenCupTutorialPopup.Open(icon.Offset);
        PageManager.Change(nameof(GoldenCupPage));
        return true;
    }

    /// <summary>On the cup's page. True where the first round begins.</summary>
    public static async Task<bool> InviteToPlay(TabMainPageHome home)
    {
        await GoldenCupAlarmPopup.Open();
        return await home.OpenReadyPopupAndPlayAsync();
    }
}
