namespace Zephra;

/// <summary>What the player has seen of his race, so that the screens go on from there. It ends with the race.</summary>
static class RaceMemory
{
    const string GoalInKey = "tolvarRaceGoalInUserCount", FinishKey = "tolvarRacePopupBanner_ShowFinish";

    static string ScoreKey(int lane) => $"tolvarRaceLine-{lane}";
    static string RankKey(int lane) => $"{ScoreKey(lane)}-Rank";

    /// <summary>The score that the player has last seen on a lane.</summary>
    public static int GetScore(int lane) => Preferences.GetInt(ScoreKey(lane));

    /// <summary>The place that the player has last seen on a lane; 0 where he hasn't seen any.</summary>
    public static int GetRank(int lane) => Preferences.GetInt(RankKey(lane));

    public static void SetLane(int lane, int score, int rank)
    {
        Preferences.SetInt(ScoreKey(lane), score);
        Preferences.SetInt(RankKey(lane), rank);
        Preferences.Save();
    }

    /// <summary>How many racers were across the line when the player looked last.</summary>
    public static int GoalInUserCount
    {
        get => Preferences.GetInt(GoalInKey);
        set => PrefsHelper.SetInt(GoalInKey, value);
    }

    /// <summary>The strip has told how the race has ended.</summary>
    public static bool DidShowFinish
    {
        get => PrefsHelper.GetBool(FinishKey);
        set => PrefsHelper.SetBool(FinishKey, value);
    }

    public static void Forget()
    {
        for (int lane = 1; lane <= RaceTrack.Lanes; lane++)
        {
            Preferences.Delete(ScoreKey(lane));
            Preferences.Delete(RankKey(lane));
        }
        Preferences.Delete(GoalInKey);
        Preferences.Delete(FinishKey);
        Preferences.Save();
    }
}
