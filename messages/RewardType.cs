/*
 * Tells what a GivenReward holds: heart is 1, Coin is 2.
 */
namespace QarthModule.TeamRef;

public enum RewardType : short { None, heart, Coin }
