namespace Zephra;

/// <summary>Where the player is led to and fro.</summary>
public static partial class PremiumPassManager
{
    /// <summary>The first time, the player is shown around.</summary>
    public static Task OpenPopup() =>
        PremiumPassPopup.Open(DidShowTutorial ? PremiumPassPopupState.ProgressCheck : PremiumPassPopupState.Tutorial);

    /// <summary>Tells of a season that has begun, and shows it.</summary>
    public static async Task TellStart()
    {
        DidShowStartPopup = true;
        await PremiumPassAlarmPopup.OpenStart();
        await OpenPopup();
    }

    /// <summary>
    /// Gives what the player has earned in his season and not claimed; then the present one is his, and the lobby introduces it when there
    /// is room. If he leaves before, he's offered the prizes again.
    /// </summary>
    public static async Task ProcessEndAndLoadNewSeason()
    {
        PiggyBankManager.RefreshMaxCoin();
        while (HasSeasonChanged)
        {
            var (old, now) = (CurrentSeasonInfo!, NowSeasonInfo);
            if (old.ClaimableRewards.Any()) await PremiumPassLastRewardPopup.Open(old);
            if (old.ClaimableRewards.Any()) return;
            PremiumPassLogger.Reset(old);
            LoadSeasonInfo(GetNextSeasonInfo(old, now));
            Upload();
            if (now == null) await PremiumPassAlarmPopup.OpenEnd(old);
        }
    }

    /// <summary>
    /// The present one, unless the player has earned something in between: gifts and other devices may have led him back.
    /// </summary>
    static SeasonInfo? GetNextSeasonInfo(SeasonInfo old, SeasonInfo? now) => now == null || now.SeasonNumber < old.SeasonNumber ? now
        : Enumerable.Range(old.SeasonNumber + 1, now.SeasonNumber - old.SeasonNumber).Select(SeasonInfoManager.GetSeasonInfo)
            .OfType<SeasonInfo>().First(season => season == now || season.HasTakenPart && season.ClaimableRewards.Any());

    /// <summary>Sells the pass, and shows what it has opened. False where the player doesn't want it.</summary>
    public static async Task<bool> ShowPurchaseFlow(string where, bool isToPlayOn = false)
    {
        if (!await Activate(where, isToPlayOn)) return false;
        await PremiumPassPopup.Open(PremiumPassPopupState.Purchase);
        return true;
    }

    internal static async Task<bool> Activate(string where, bool isToPlayOn = false)
    {
        if (!await PremiumPassPurchasePopup.Open(where, isToPlayOn)) return false;
        await PremiumPassGainPopup.Open();
        return true;
    }

    /// <summary>
    /// How the makers give a season's pass away; null where it brings the player nothing. Of a season that is over, he is offered the
    /// prizes in the lobby.
    /// </summary>
    public static Action? Gift(int seasonNumber)
    {
        if (NowSeasonInfo is not { } now || SeasonInfoManager.GetSeasonInfo(seasonNumber) is not { } season) return null;
        if (seasonNumber < now.SeasonNumber && !season.HasTakenPart) return null;
        return () =>
        {
            season.IsPremium = true;
            if (seasonNumber < CurrentSeasonInfo?.SeasonNumber) LoadSeasonInfo(season);
            Upload();
        };
    }
}
