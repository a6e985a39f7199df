namespace Zephra;

/// <summary>The player's season as the server keeps it.</summary>
public sealed class UserPremiumPassData : BaseUserData
{
    [Compared] public int SeasonNumber;
    [Compared] public int CurrentCount;
    [Compared] public string UserLevelWhenSeasonStart = "";
    [Compared] public string CurrentTierUnlockUserLevel = "";
    [Compared] public string LastTierUnLockUserLevel = "";
    [Compared, Mark] public bool DidShowTutorial;
    [Compared] public bool IsPremium;

    /// <summary>Whether the prizes are claimed, step by step.</summary>
    [Compared] public List<bool>? FreeClaimList = [];
    [Compared] public List<bool>? PremiumClaimList = [];

    /// <summary>Who has none yet begins in the season that is on.</summary>
    public override bool Equals(BaseUserData? server) =>
        base.Equals(server is UserPremiumPassData { SeasonNumber: > 0 } ? server : new UserPremiumPassData { SeasonNumber = SeasonNumber });

    internal override void Add(Purchase bought) =>
        IsPremium |= !bought.IsTakenBack && bought.Ends == SeasonInfo.Premium(SeasonNumber).Place;
}
