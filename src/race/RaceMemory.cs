namespace Zephra;

/// <summary>
/// The racers' scores and places as the player last saw them. The next animation starts from these. Reset when the player joins another
/// race.
/// </summary>
static class RaceMemory
{
    static readonly Kept<int> scores = new("tolvarRaceLine-"), goalIn = new("tolvarRaceGoalInUserCount");
    static readonly Kept<bool> didShowFinish = new("tolvarRacePopupBanner_ShowFinish");

    static Kept<int> Rank(int lane) => scores[$"{lane}-Rank"];

    /// <summary>Returns the score that the player has last seen on a lane.</summary>
    public static int GetScore(int lane) => scores[lane].Value;

    /// <summary>Returns the place that the player has last seen on a lane, or 0 if there was none.</summary>
    public static int GetRank(int lane) => Rank(lane).Value;

    public static void SetLane(int lane, int score, int rank) => (scores[lane].Value, Rank(lane).Value) = (score, rank);

    /// <summary>The number of racers that had finished when the player looked last.</summary>
    public static int GoalInUserCount { get => goalIn.Value; set => goalIn.Value = value; }

    /// <summary>Whether the banner has shown how the race has ended.</summary>
    public static bool DidShowFinish { get => didShowFinish.Value; set => didShowFinish.Value = value; }

    public static void ForgetScores()
    {
        for (int lane = 1; lane <= RaceTrack.Lanes; lane++) scores[lane].Value = 0;
    }

    public static void ForgetRanks()
    {
        for (int lane = 1; lane <= RaceTrack.Lanes; lane++) Rank(lane).Value = 0;
    }
}
