namespace Zephra;

/// <summary>The two tracks of rewards: free ones, and those that need the pass.</summary>
public enum RewardType { FREE, PREMIUM }
