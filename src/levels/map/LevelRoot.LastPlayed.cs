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
            if (lastPlayedLevel.Value == "") SaveLastPlayedLevel(GameMode.Current.PlayersPlace);
            return lastPlayedLevel.Value;
        }
    }

    /// <summary>From 1, in the current mode.</summary>
    public static void SaveLastPlayedLevel(int level)
    {
        lastPlayedLevel.Value = $"{GameMode.Current.Name}_{level}".ToLowerInvariant();
        AnalyticsHelper.LogEvent("LastPlayedLevel", lastPlayedLevel.Value);
    }
}
