namespace Zephra;

public enum LeaderboardGroup { Players, Team, Friends }

/// <summary>
/// The players of the world, or those of the player's country. No service has a hall of fame yet, so that leaderboard is never available.
/// </summary>
public enum SubGroup { Global, Local, HallOfFame }
