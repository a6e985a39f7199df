namespace Zephra;

public enum LeaderboardGroup { Players, Team, Friends }
