namespace Zephra;

public enum LeaderboardGroup { Players, Team, Friends }

/// <summary>
/// All players, or those of the player's country. No service keeps a hall of fame yet, so that leaderboard is never available.
/// </summary>
public enum SubGroup { Global, Local, HallOfFame }
