namespace Zephra;

/// <summary>The level that the player has cleared last, as the logs name it.</summary>
public sealed partial class LevelRoot
{
    const string LastPlayedLevelKey = "Last_Played_level";

    /// <summary>Such as "normal_24". Where none was cleared yet, it's the one he has come to.</summary>
    public static string LastPlayedLevel
    {
        get
        {
            if (!Preferences.Has(LastPlayedLevelKey)) SaveLastPlayedLevel(PlayersPlace);
            return Preferences.GetText(LastPlayedLevelKey);
        }
    }

    static int PlayersPlace
    {
        get
        {
            int last = Root.Data.pack.levelRecords.Count;
            if (MainPage.gameMode != GAME_MODE.GOLDENCUP) return Math.Min(Root.Data.gameData.record.currentLevelIndex, last);
            return GoldenCupManager.GetCurrentRoundIndex() is > 0 and var round ? round : last;
        }
    }

    /// <summary>From 1, in the current mode.</summary>
    public static void SaveLastPlayedLevel(int level)
    {
        string name = $"{MainPage.gameMode}_{level}".ToLowerInvariant();
        PrefsHelper.SetText(LastPlayedLevelKey, name);
        AnalyticsHelper.LogEvent("LastPlayedLevel", name);
    }
}
