namespace Zephra;

/// <summary>
/// Decides when the victorious bundle is offered: in the last hours of a ranking in the star league, to players who are among the first. It
/// can be bought once in each ranking.
/// </summary>
public static class VictoriousBundleManager
{
    const int MaxRank = 10;

    static readonly TimeSpan lastHours = TimeSpan.FromHours(12), popupWait = TimeSpan.FromHours(3);

    static readonly Kept<DateTime> shown = new("Show_Victorious") { Of = StarLeagueManager.GetRankingIndexByNow };
    internal static readonly Kept<bool> isBought = new("Buy_Victorious") { Of = StarLeagueManager.GetRankingIndexByNow };

    public static bool CanShow() => StarLeagueManager.CanShow && StarLeagueManager.IsEnterThisSeason && IsTimeToShow() && !IsBuyVictorious;

    public static bool IsTimeToShow() => GetRemainTime() <= lastHours;

    /// <summary>Whether the lobby has an icon for the bundle: it leads back to the popup that the player has seen.</summary>
    public static bool CanShowIcon() => CanShow() && HasSeenPopup();

    public static bool HasSeenPopup() => shown.Value != default;

    public static bool CanShowPopup() => CanShow() && (HasSeenPopup()
        ? ServerTimeManager.Now - shown.Value > popupWait
        : StarLeagueManager.GetLastRankingRank() <= MaxRank);

    public static void SetShown(int ranking) => shown.In(ranking).Value = ServerTimeManager.Now;

    public static bool IsBuyVictorious { get => isBought.Value; set => isBought.Value = value; }

    public static void SetBuy() => IsBuyVictorious = true;

    public static TimeSpan GetRemainTime() => StarLeagueManager.GetRankingRemainTime();
}
