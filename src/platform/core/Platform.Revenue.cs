namespace Zephra;

/// <summary>What the player has brought in so far, by purchases and advertisements. Amounts are in dollars.</summary>
public static partial class Platform
{
    public static int TotalPurchaseCount { get => Preferences.GetInt("total_purchase_count"); set =>
        PrefsHelper.SetInt("total_purchase_count", value); }

    /// <summary>Each purchase rounded to whole dollars.</summary>
    public static int TotalPurchaseAmount { get => Preferences.GetInt("total_purchase_amount"); set =>
        PrefsHelper.SetInt("total_purchase_amount", value); }

    /// <summary>Purchases and advertisements together.</summary>
    public static float LTV { get => Preferences.GetFloat("ltv"); set => PrefsHelper.SetFloat("ltv", value); }

    /// <summary>Paid videos that the player was rewarded for, and what they and all advertisements brought.</summary>
    public static int IAARewardImp { get => Preferences.GetInt("iaa_reward_imp"); set => PrefsHelper.SetInt("iaa_reward_imp", value); }
    public static float IAARewardRevenue { get => Preferences.GetFloat("iaa_reward_revenue"); set =>
        PrefsHelper.SetFloat("iaa_reward_revenue", value); }
    public static float IAARevenue { get => Preferences.GetFloat("iaa_revenue"); set => PrefsHelper.SetFloat("iaa_revenue", value); }
}
