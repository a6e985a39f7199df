namespace Zephra;

/// <summary>What the widget shows after a level: nothing, that the pass is still locked, that it has just opened, or new badges.</summary>
public enum PremiumPassClearWidgetState { NoOpen, Lock, UnlockEvent, Unlock }
