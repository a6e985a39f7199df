namespace Zephra;

/// <summary>What the player is shown of the pass, and what follows it: a season's start, its track, the sale, its end.</summary>
public sealed partial class PremiumPassManager
{
    /// <summary>The first time, the player is shown around, unless he has just bought the pass.</summary>
    public static Task OpenPopup(PremiumPassPopupState state = PremiumPassPopupState.ProgressCheck) =>
        PremiumPassPopup.Open(state == PremiumPassPopupState.Purchase ? state
            : DidShowTutorial ? PremiumPassPopupState.ProgressCheck : PremiumPassPopupState.Tutorial);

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

    /// <summary>Sells the pass, and shows what it has opened. False where the player doesn't want it.</summary>
    public static async Task<bool> ShowPurchaseFlow(string where, bool isToPlayOn = false)
    {
        if (IsPremium()) return true; // bought in the shop, over the screen that still offers it
        if (!await Activate(where, isToPlayOn)) return false;
        await OpenPopup(PremiumPassPopupState.Purchase);
        return true;
    }

    internal static async Task<bool> Activate(string where, bool isToPlayOn = false)
    {
        if (!await PremiumPassPurchasePopup.Open(where, isToPlayOn)) return false;
        await PremiumPassGainPopup.Open();
        return true;
    }

    /// <summary>
    /// How the makers give a season's pass away; null where there's no such season. Of one that is over, the player is offered the prizes
    /// in the lobby.
    /// </summary>
    public static Action? Gift(int seasonNumber) =>
        SeasonInfoManager.GetSeasonInfo(seasonNumber) is { } season ? () => SetPremium(true, season) : null;
}
