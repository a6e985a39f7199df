namespace Zephra;

/// The league in which players climb from level to level. None is open yet.
public static class GoldenCupManager
{
    public static bool IsFinished => false;

    /// The player is in the league, or may join it now.
    public static bool IsParticipant => false;
    public static bool CanParticipate => false;

    /// Of the player's league or else of the season, in his own time.
    public static DateTime LeagueStartTime => default;
    public static DateTime LeagueEndTime => default;

    /// Asks for the current season.
    public static Task InitAsync() => Task.CompletedTask;

    public static int GetSeasonNumber() => 0;

    /// From 0.
    public static int GetCurrentRoundIndex() => 0;

    public static LevelData? GetCurrentLevelData() => null;

    public static void LevelClear() { }

    public static void SendLogLevelClear(WinInfo winInfo) { }
}
