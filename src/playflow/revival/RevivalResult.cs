namespace Zephra;

/// <summary>How the player goes on after a block has reached the ground: not at all, or by one of the offers.</summary>
public enum RevivalResult { NotUse, VideoUse, FreeUse, CoinUse, PremiumPassPurchaseUse }
