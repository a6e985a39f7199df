namespace Zephra;

/// <summary>Opens the season pass and the popups around it: for a season's start and end, and for buying the pass.</summary>
public sealed partial class PremiumPassManager
{
    /// <summary>
    /// Returns the season that a popup has to show: its parameter, or the last value if the parameter is an array. If that isn't a season,
    /// returns the player's current season. The popup keeps this season while it's open, even if the season ends.
    /// </summary>
    internal static SeasonInfo SeasonIn(object? param) => (param is object?[] and [.., var last] ? last : param) as SeasonInfo
        ?? CurrentSeasonInfo ?? throw new InvalidOperationException("It isn't known yet which season is on");

    /// <summary>
    /// Opens the pass. The player's first visit begins with the tutorial, unless they have just bought the pass. A popup that already shows
    /// a season has to give it here, as another one may have begun since.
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
    /// Gives the player the rewards that were earned but not claimed in the given season, or in all ended seasons. Then tells the player
    /// that their last season has ended. Rewards left unclaimed are offered again at the next call.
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
    /// Sells the pass, and shows the premium rewards that it unlocks. Returns whether the player has the pass afterwards. `offered` is the
    /// season that the calling screen has shown; it may be over.
    /// </summary>
    public static async Task<bool> ShowPurchaseFlow(string where, bool isToPlayOn = false, SeasonInfo? offered = null)
    {
        if (IsPremium(offered)) return true; // it may have been bought in the shop, which opens above the offer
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
    /// Returns an action that gives the player the pass of a season, as a gift from the studio. Null if there's no such season. If the
    /// season is over, the lobby then offers the rewards that the player has earned in it.
    /// </summary>
    public static Action? Gift(int seasonNumber) =>
        SeasonInfoManager.GetSeasonInfo(seasonNumber) is { } season ? () => SetPremium(true, season) : null;
}
