namespace Zephra;

/// <summary>A bundle for players who are about to end the star league among the first: in its last hours, once.</summary>
public static class VictoriousBundleManager
{
    const int LowestRank = 10;

    static readonly TimeSpan lastHours = TimeSpan.FromHours(12), popupWait = TimeSpan.FromHours(3);

    /// <summary>Remembered for each league by itself.</summary>
    static DateTimePrefs Shown => new($"Show_Victorious_{StarLeagueManager.GetRankingIndexByNow()}");
    static string BoughtKey => $"Buy_Victorious_{StarLeagueManager.GetRankingIndexByNow()}";

    public static bool CanShow() =>
        StarLeagueManager.CanShow && StarLeagueManager.IsEnterThisSeason && GetRemainTime() <= lastHours && !Preferences.Has(BoughtKey);

    /// <summary>Once the player has seen the popup, an icon in the lobby leads back to it.</summary>
    public static bool CanShowIcon() => CanShow() && Shown.Get() != default;

    public static bool CanShowPopup() => CanShow() && (Shown.Get() is var shown && shown == default
        ? StarLeagueManager.GetLastRankingRank() <= LowestRank
        : ServerTimeManager.Now - shown > popupWait);

    public static void SetShown() => Shown.Set(ServerTimeManager.Now);

    public static void SetBuy() => PrefsHelper.SetDone(BoughtKey, true);

    public static TimeSpan GetRemainTime() => StarLeagueManager.GetRankingRemainTime();
}
