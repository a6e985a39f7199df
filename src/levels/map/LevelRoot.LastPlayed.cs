namespace Zephra;

/// <summary>The level that the player has cleared last, as the logs name it.</summary>
public sealed partial class LevelRoot
{
    static readonly Kept<string> lastPlayedLevel = new("Last_Played_level", "");

    /// <summary>Such as "normal_24". Where none was cleared yet, it's the one he has come to.</summary>
    public static string LastPlayedLevel
    {
        get
        {
            if (lastPlayedLevel.Value == "") SaveLastPlayedLevel();
            return lastPlayedLevel.Value;
        }
        set => lastPlayedLevel.Value = value;
    }

    /// <summary>The one that he has come to.</summary>
    public static void SaveLastPlayedLevel() => SaveLastPlayedLevel(GameMode.Current.PlayersPlace);

    /// <summary>From 1, in the current mode.</summary>
    public static void SaveLastPlayedLevel(int level)
    {
        LastPlayedLevel = $"{GameMode.Current.Name}_{level}".ToLowerInvariant();
        Debugger.Verbose($"Last played level: {lastPlayedLevel.Value}");
        AnalyticsHelper.LogEvent("LastPlayedLevel", lastPlayedLevel.Value);
    }

    public static void ResetLastPlayedLevel() => LastPlayedLevel = "";
}
