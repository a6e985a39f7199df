using static Zephra.PremiumPassLogger;

namespace Zephra;

public sealed class UserPremiumPassDataConverter() : DataConverterBase<UserPremiumPassData>("premiumpassdata")
{
    /// <summary>
    /// Whether the player's season is known. Sometimes it's only known once the services have told the time. Until then nothing is synced,
    /// as an empty season would overwrite the one in the cloud save.
    /// </summary>
    public override bool IsReadyToSync => PremiumPassManager.CurrentSeasonInfo != null;

    public override UserPremiumPassData LoadFromClient() => PremiumPassManager.CurrentSeasonInfo is { } season ? Read(season) : new();

    static UserPremiumPassData Read(SeasonInfo season) => new()
    {
        SeasonNumber = season.SeasonNumber,
        CurrentCount = season.CurrentCount,
        UserLevelWhenSeasonStart = GetUserLevel(UserLevelType.SeasonStart, season),
        CurrentTierUnlockUserLevel = GetUserLevel(UserLevelType.CurrentTierUnlock, season),
        LastTierUnLockUserLevel = GetUserLevel(UserLevelType.LastTierUnlock, season),
        DidShowTutorial = PremiumPassManager.DidShowTutorial,
        IsPremium = season.IsPremium,
        FreeClaimList = [.. season.StepInfos.Select(step => step.Free.IsClaimed)],
        PremiumClaimList = [.. season.StepInfos.Select(step => step.Premium.IsClaimed)],
    };

    /// <summary>
    /// Replaces the season's progress with that of the cloud save. The badges that the player has collected count as seen, so that the pass
    /// doesn't show them as new. If the season is over, the player is offered its unclaimed rewards.
    /// </summary>
    protected override void SaveToClient(UserPremiumPassData data)
    {
        if (SeasonInfoManager.GetSeasonInfo(data.SeasonNumber) is not { } season || Read(season).Equals(data)) return;
        season.Reset();
        season.Collect(Math.Max(0, data.CurrentCount));
        season.UpdatePreviousCount();
        SetUserLevel(UserLevelType.SeasonStart, data.UserLevelWhenSeasonStart, season);
        SetUserLevel(UserLevelType.CurrentTierUnlock, data.CurrentTierUnlockUserLevel, season);
        SetUserLevel(UserLevelType.LastTierUnlock, data.LastTierUnLockUserLevel, season);
        PremiumPassManager.DidShowTutorial = data.DidShowTutorial;
        season.IsPremium = data.IsPremium;
        foreach (var step in season.StepInfos)
        {
            step.Free.IsClaimed = data.FreeClaimList?.ElementAtOrDefault(step.StepIndex) == true;
            step.Premium.IsClaimed = data.PremiumClaimList?.ElementAtOrDefault(step.StepIndex) == true;
        }
    }
}
