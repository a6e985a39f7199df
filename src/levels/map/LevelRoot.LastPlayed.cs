namespace Zephra;

/// <summary>The level that the player has cleared last, by its name in the logs.</summary>
public sealed partial class LevelRoot
{
    static readonly Kept<string> lastPlayedLevel = new("Last_Played_level", "");

    /// <summary>The level's name, such as "normal_24". The number is 0 if the player hasn't cleared any level.</summary>
    public static string LastPlayedLevel
    {
        get
        {
            if (lastPlayedLevel.Value == "") SaveLastPlayedLevel();
            return lastPlayedLevel.Value;
        }
        set => lastPlayedLevel.Value = value;
    }

    /// <summary>Saves the level at <see cref="GameMode.PlayersPlace"/> as the last cleared one.</summary>
    public static void SaveLastPlayedLevel() => SaveLastPlayedLevel(GameMode.Current.PlayersPlace);

    /// <summary>Saves the current mode's level with this number as the last cleared one. 0 stands for no level.</summary>
    public static void SaveLastPlayedLevel(int level)
    {
        LastPlayedLevel = $"{GameMode.Current.Name}_{level}".ToLowerInvariant();
        Debugger.Verbose($"Last played level: {lastPlayedLevel.Value}");
        AnalyticsHelper.LogEvent("LastPlayedLevel", lastPlayedLevel.Value);
    }

    public static void ResetLastPlayedLevel() => LastPlayedLevel = "";
}
