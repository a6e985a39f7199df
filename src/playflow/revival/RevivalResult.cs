namespace Zephra;

/// <summary>How the player goes on after a loss.</summary>
public enum RevivalResult { NotUse, VideoUse, FreeUse, CoinUse, PremiumPassPurchaseUse }
