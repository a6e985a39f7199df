namespace Zephra;

/// What a clear brings to the season pass: nothing, the pass itself, or badges.
public enum PremiumPassClearWidgetState { NoOpen, UnlockEvent, Unlock }
