namespace Zephra;

/// How the player goes on after a loss.
public enum RevivalResult { NotUse, VideoUse, FreeUse, CoinUse, PremiumPassPurchaseUse }
