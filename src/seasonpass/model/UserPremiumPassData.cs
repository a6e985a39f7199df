namespace Zephra;

/// <summary>The player's season as the cloud save stores it.</summary>
public sealed class UserPremiumPassData : BaseUserData
{
    [Compared] public int SeasonNumber;
    [Compared] public int CurrentCount;
    [Compared] public string UserLevelWhenSeasonStart = "";
    [Compared] public string CurrentTierUnlockUserLevel = "";
    [Compared] public string LastTierUnLockUserLevel = "";
    [Compared, Mark] public bool DidShowTutorial;
    [Compared] public bool IsPremium;

    /// <summary>For each step, whether its free reward is claimed.</summary>
    [Compared] public List<bool>? FreeClaimList = [];
    [Compared] public List<bool>? PremiumClaimList = [];

    /// <summary>
    /// Whether both saves are equal. A cloud save without a season equals a save in which the player has done nothing yet.
    /// </summary>
    public override bool Equals(BaseUserData? server) =>
        base.Equals(server is UserPremiumPassData { SeasonNumber: > 0 } ? server : new UserPremiumPassData { SeasonNumber = SeasonNumber });

    internal override void Add(Purchase bought) => IsPremium |= bought.Ends == SeasonInfo.Premium(SeasonNumber).CurrentKey;
}
