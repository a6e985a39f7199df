namespace Zephra;

/// <summary>
/// The popups of the season pass, and what leads from one to the next: the start of a season, its track, the sale and the end.
/// </summary>
public sealed partial class PremiumPassManager
{
    /// <summary>
    /// Returns the season that a popup shows as long as it's open, even if the season ends meanwhile. That's the popup's parameter, or the
    /// last value if there are several. Without one it's the player's season.
    /// </summary>
    internal static SeasonInfo SeasonIn(object? param) => (param is object?[] and [.., var last] ? last : param) as SeasonInfo
        ?? CurrentSeasonInfo ?? throw new InvalidOperationException("Nobody knows yet which season is on");

    /// <summary>
    /// Opens the pass. The first time the player is shown around, unless he has just bought it. A popup that shows a season names it here,
    /// as it may be over by now.
    /// </summary>
    public static Task OpenPopup(PremiumPassPopupState state = PremiumPassPopupState.ProgressCheck, SeasonInfo? season = null) =>
        PremiumPassPopup.Open(state == PremiumPassPopupState.Purchase ? state
            : DidShowTutorial ? PremiumPassPopupState.ProgressCheck : PremiumPassPopupState.Tutorial, season);

    /// <summary>Tells the player that a season has begun, and opens the pass.</summary>
    public static async Task TellStart()
    {
        await PremiumPassAlarmPopup.OpenStart();
        await OpenPopup();
    }

    /// <summary>
    /// Gives the player the rewards that he has earned but not claimed in the given season, or in all that are over, and then tells him
    /// that the last season has ended. If he leaves before that, he's offered the rewards again.
    /// </summary>
    public static async Task ProcessEndAndLoadNewSeason(SeasonInfo? oldSeason = null)
    {
        foreach (var season in OwingSeasons.Where(season => oldSeason == null || season == oldSeason).ToArray())
        {
            await PremiumPassLastRewardPopup.Open(season);
            if (season.ClaimableRewards.Any()) return;
            PremiumPassLogger.Reset(season);
        }
        LoadSeasonInfo(NowSeasonInfo);
        if (IsEndToTell) await PremiumPassAlarmPopup.OpenEnd();
    }

    internal static void SetEndTold()
    {
        if (LastEndedSeason is { } season) isEndTold.In(season.SeasonNumber).Value = true;
    }

    /// <summary>
    /// Sells the pass and shows the rewards that it has opened. Returns whether the player has the pass then. The screen that leads here
    /// may have offered the pass of an earlier season.
    /// </summary>
    public static async Task<bool> ShowPurchaseFlow(string where, bool isToPlayOn = false, SeasonInfo? offered = null)
    {
        if (IsPremium(offered)) return true; // bought in the shop, which was opened over this offer
        if (CurrentSeasonInfo is not { } season || !await Activate(season, where, isToPlayOn)) return false;
        await OpenPopup(PremiumPassPopupState.Purchase, season);
        return true;
    }

    internal static async Task<bool> Activate(SeasonInfo season, string where, bool isToPlayOn = false)
    {
        if (!await PremiumPassPurchasePopup.Open(season, where, isToPlayOn)) return false;
        await PremiumPassGainPopup.Open(season);
        return true;
    }

    /// <summary>
    /// Returns an action that gives the player the pass of a season for nothing, for gifts from the studio, or null if there's no such
    /// season. If that season is over, the lobby offers him the rewards he has earned in it.
    /// </summary>
    public static Action? Gift(int seasonNumber) =>
        SeasonInfoManager.GetSeasonInfo(seasonNumber) is { } season ? () => SetPremium(true, season) : null;
}
