namespace Zephra;

/// The two tracks of prizes.
public enum RewardType { FREE, PREMIUM }
