namespace Zephra;

/// <summary>What the player is to see first on the pass: what he has collected, how all of it works, or what he has bought.</summary>
public enum PremiumPassPopupState { ProgressCheck, Tutorial, Purchase }
