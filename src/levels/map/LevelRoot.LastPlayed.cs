namespace Zephra;

/// <summary>The level that the player has cleared last, by its name in the logs.</summary>
public sealed partial class LevelRoot
{
    static readonly Kept<string> lastPlayedLevel = new("Last_Played_level", "");

    /// <summary>The level's name, such as "normal_24". If no level was cleared yet, it's the player's current one.</summary>
    public static string LastPlayedLevel
    {
        get
        {
            if (lastPlayedLevel.Value == "") SaveLastPlayedLevel();
            return lastPlayedLevel.Value;
        }
        set => lastPlayedLevel.Value = value;
    }

    /// <summary>Saves the player's current level.</summary>
    public static void SaveLastPlayedLevel() => SaveLastPlayedLevel(GameMode.Current.PlayersPlace);

    /// <summary>Saves the level of the current mode with this number, from 1.</summary>
    public static void SaveLastPlayedLevel(int level)
    {
        LastPlayedLevel = $"{GameMode.Current.Name}_{level}".ToLowerInvariant();
        Debugger.Verbose($"Last played level: {lastPlayedLevel.Value}");
        AnalyticsHelper.LogEvent("LastPlayedLevel", lastPlayedLevel.Value);
    }

    public static void ResetLastPlayedLevel() => LastPlayedLevel = "";
}
