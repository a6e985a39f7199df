namespace Zephra;

public enum LeaderboardGroup { Players, Team, Friends }

/// <summary>
/// Whether a leaderboard is for the whole world or for the player's country. A hall of fame is never available, as no service has one yet.
/// </summary>
public enum SubGroup { Global, Local, HallOfFame }
