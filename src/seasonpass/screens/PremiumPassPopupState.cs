namespace Zephra;

/// <summary>What the pass shows first when it opens: the progress, the tutorial, or the rewards that the purchase has unlocked.</summary>
public enum PremiumPassPopupState { ProgressCheck, Tutorial, Purchase }
