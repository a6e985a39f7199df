namespace Zephra;

/// What the player has seen of his race, so that the screens go on from there. It ends with the race.
static class RaceMemory
{
    const int Lanes = 5;

    const string GoalInKey = "tolvarRaceGoalInUserCount", FinishKey = "tolvarRacePopupBanner_ShowFinish";

    /// Of a lane.
    public static int GetScore(int lane) => Preferences.GetInt($"tolvarRaceLine-{lane}");

    /// 0 where the player hasn't seen any.
    public static int GetRank(int lane) => Preferences.GetInt($"tolvarRaceLine-{lane}-Rank");

    public static void SetLane(int lane, int score, int rank)
    {
        Preferences.SetInt($"tolvarRaceLine-{lane}", score);
        Preferences.SetInt($"tolvarRaceLine-{lane}-Rank", rank);
        Preferences.Save();
    }

    /// How many were across the line.
    public static int GoalInUserCount
    {
        get => Preferences.GetInt(GoalInKey);
        set => PrefsHelper.SetInt(GoalInKey, value);
    }

    /// The strip has told how the race has ended.
    public static bool DidShowFinish
    {
        get => PrefsHelper.GetBool(FinishKey);
        set => PrefsHelper.SetBool(FinishKey, value);
    }

    public static void Forget()
    {
        for (int lane = 1; lane <= Lanes; lane++)
        {
            Preferences.Delete($"tolvarRaceLine-{lane}");
            Preferences.Delete($"tolvarRaceLine-{lane}-Rank");
        }
        Preferences.Delete(GoalInKey);
        Preferences.Delete(FinishKey);
        Preferences.Save();
    }
}
