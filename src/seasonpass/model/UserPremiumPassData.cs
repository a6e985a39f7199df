namespace Zephra;

/// The player's season as the server keeps it.
public sealed class UserPremiumPassData : BaseUserData
{
    public int SeasonNumber;
    public int CurrentCount;
    public string UserLevelWhenSeasonStart = "";
    public string CurrentTierUnlockUserLevel = "";
    public string LastTierUnLockUserLevel = "";
    public bool DidShowTutorial;
    public bool IsPremium;

    /// Whether the prizes are claimed, step by step.
    public List<bool> FreeClaimList = [];
    public List<bool> PremiumClaimList = [];
}
