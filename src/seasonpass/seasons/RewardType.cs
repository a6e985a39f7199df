namespace Zephra;

/// <summary>The two tracks of prizes.</summary>
public enum RewardType { FREE, PREMIUM }
