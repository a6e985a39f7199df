namespace Zephra;

/// <summary>What the player is shown of the pass, and what follows it: a season's start, its track, the sale, its end.</summary>
public sealed partial class PremiumPassManager
{
    /// <summary>
    /// The season that a card shows as long as it's open, also when that ends meanwhile: the one that is handed over, alone or as the last
    /// of several values, or else the player's.
    /// </summary>
    internal static SeasonInfo SeasonIn(object? param) => (param is object?[] and [.., var last] ? last : param) as SeasonInfo
        ?? CurrentSeasonInfo ?? throw new InvalidOperationException("Nobody knows yet which season is on");

    /// <summary>
    /// The first time, the player is shown around, unless he has just bought the pass. Whoever comes from a card that shows a season is led
    /// to that one, which may be over.
    /// </summary>
    public static Task OpenPopup(PremiumPassPopupState state = PremiumPassPopupState.ProgressCheck, SeasonInfo? season = null) =>
        PremiumPassPopup.Open(state == PremiumPassPopupState.Purchase ? state
            : DidShowTutorial ? PremiumPassPopupState.ProgressCheck : PremiumPassPopupState.Tutorial, season);

    /// <summary>Tells of a season that has begun, and shows it.</summary>
    public static async Task TellStart()
    {
        await PremiumPassAlarmPopup.OpenStart();
        await OpenPopup();
    }

    /// <summary>
    /// Gives what the player has earned and not claimed in a season that is over, or else in all of them, and then tells that the last one
    /// is. If he leaves before, he's offered it again.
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
    /// Sells the pass, and shows what it has opened. False where the player doesn't want it. The screen that leads here may have offered
    /// that of an earlier season.
    /// </summary>
    public static async Task<bool> ShowPurchaseFlow(string where, bool isToPlayOn = false, SeasonInfo? offered = null)
    {
        if (IsPremium(offered)) return true; // bought in the shop, over the screen that still offers it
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
    /// How the makers give a season's pass away; null where there's no such season. Of one that is over, the player is offered the prizes
    /// in the lobby.
    /// </summary>
    public static Action? Gift(int seasonNumber) =>
        SeasonInfoManager.GetSeasonInfo(seasonNumber) is { } season ? () => SetPremium(true, season) : null;
}
