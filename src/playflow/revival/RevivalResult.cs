namespace Zephra;

/// <summary>How the player goes on when the board is full: not at all, or by one of the offers.</summary>
public enum RevivalResult { NotUse, VideoUse, FreeUse, CoinUse, PremiumPassPurchaseUse }
