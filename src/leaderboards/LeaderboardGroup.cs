namespace Zephra;

public enum LeaderboardGroup { Players, Team, Friends }

/// <summary>Of the world, or of the player's country. Nobody keeps a hall of fame yet, so its board is never there.</summary>
public enum SubGroup { Global, Local, HallOfFame }
