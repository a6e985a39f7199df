namespace Zephra;

/// <summary>What a clear brings to the season pass: nothing, a look at what is still locked, the pass itself, or badges.</summary>
public enum PremiumPassClearWidgetState { NoOpen, Lock, UnlockEvent, Unlock }
