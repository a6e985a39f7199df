namespace Zephra;

/// <summary>A bundle for players who are about to end the star league among the first: in its last hours, once.</summary>
public static class VictoriousBundleManager
{
    const int LowestRank = 10;

    static readonly TimeSpan lastHours = TimeSpan.FromHours(12), popupWait = TimeSpan.FromHours(3);

    static readonly Kept<DateTime> shown = new("Show_Victorious") { Of = StarLeagueManager.GetRankingIndexByNow };
    static readonly Kept<bool> isBought = new("Buy_Victorious") { Of = StarLeagueManager.GetRankingIndexByNow };

    public static bool CanShow() =>
        StarLeagueManager.CanShow && StarLeagueManager.IsEnterThisSeason && GetRemainTime() <= lastHours && !isBought.Value;

    /// <summary>Once the player has seen the popup, an icon in the lobby leads back to it.</summary>
    public static bool CanShowIcon() => CanShow() && shown.Value != default;

    public static bool CanShowPopup() => CanShow() && (shown.Value is var last && last == default
        ? StarLeagueManager.GetLastRankingRank() <= LowestRank
        : ServerTimeManager.Now - last > popupWait);

    public static void SetShown() => shown.Value = ServerTimeManager.Now;

    public static void SetBuy() => isBought.Value = true;

    public static TimeSpan GetRemainTime() => StarLeagueManager.GetRankingRemainTime();
}
