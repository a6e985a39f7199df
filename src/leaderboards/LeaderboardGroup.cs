namespace Zephra;

public enum LeaderboardGroup { Players, Team, Friends }

/// <summary>
/// Whether a leaderboard is for the whole world or for the player's country. No service has a hall of fame yet, so that one is never
/// available.
/// </summary>
public enum SubGroup { Global, Local, HallOfFame }
