namespace Zephra;

/// <summary>The revenue from this player so far, from purchases and ads. Amounts are in dollars.</summary>
public static partial class Platform
{
    static readonly Kept<int> purchases = new("total_purchase_count") { StaysHere = true },
        purchasedDollars = new("total_purchase_amount") { StaysHere = true }, rewards = new("iaa_reward_imp") { StaysHere = true };

    static readonly Kept<float> revenue = new("ltv") { StaysHere = true }, rewardRevenue = new("iaa_reward_revenue") { StaysHere = true },
        adRevenue = new("iaa_revenue") { StaysHere = true };

    public static int TotalPurchaseCount { get => purchases.Value; set => purchases.Value = value; }

    /// <summary>The sum of all purchases, each rounded to whole dollars.</summary>
    public static int TotalPurchaseAmount { get => purchasedDollars.Value; set => purchasedDollars.Value = value; }

    /// <summary>The revenue from purchases and ads together.</summary>
    public static float LTV { get => revenue.Value; set => revenue.Value = value; }

    /// <summary>The number of rewarded videos that brought revenue.</summary>
    public static int IAARewardImp { get => rewards.Value; set => rewards.Value = value; }

    /// <summary>The revenue from rewarded videos.</summary>
    public static float IAARewardRevenue { get => rewardRevenue.Value; set => rewardRevenue.Value = value; }

    /// <summary>The revenue from all ads.</summary>
    public static float IAARevenue { get => adRevenue.Value; set => adRevenue.Value = value; }
}
