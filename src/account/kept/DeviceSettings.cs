using System.Text.RegularExpressions;

namespace Zephra;

/// <summary>
/// Separates the player's preferences from the computer's. Most belong to the player, and are synced to the player's other computers.
/// Preferences whose keys begin with "here/" belong to this computer, and stay when another player signs in. The records of levels and
/// balls are the player's, too, but are synced in a format of their own.
/// </summary>
static partial class DeviceSettings
{
    const string Beginning = "here/";

    public static string KeyHere(string key) => Beginning + key;

    static bool IsHere(string key) => key.StartsWith(Beginning);
    static bool Travels(string key) => !IsHere(key) && !OfLevelOrBall.IsMatch(key);

    /// <summary>Matches keys such as 000_NORMAL/000_NORMAL/7 and ball/obj_ball_3.</summary>
    [GeneratedRegex("^([0-9]{3}_[A-Z]+|ball)/")] private static partial Regex OfLevelOrBall { get; }

    /// <summary>The values that go with the player to other computers. Sorted, so that unchanged values always look the same.</summary>
    public static SortedDictionary<string, object> PlayersValues =>
        new(Preferences.Copy().Where(kept => Travels(kept.Key)).ToDictionary(), StringComparer.Ordinal);

    /// <summary>Replaces the player's values by those from another computer. Keys that don't belong to the player are ignored.</summary>
    public static void Replace(IReadOnlyDictionary<string, object> players)
    {
        Preferences.DeleteAllBut(key => !Travels(key));
        foreach (var (key, value) in players)
            if (Travels(key) && Read(value) is { } read) Preferences.Set(key, read);
    }

    /// <summary>Converts a value that comes from JSON, where all numbers are long or double.</summary>
    static object? Read(object value) => value switch
    {
        long number => (int)number,
        double number => (float)number,
        int or float or string => value,
        _ => null,
    };

    /// <summary>
    /// Restores the player's values from an earlier copy of the preferences. The computer's values stay. One of them is the version id of
    /// the cloud save: with an older id, the sync would take this save and the one on the services for two different saves.
    /// </summary>
    public static void PutBack(IReadOnlyDictionary<string, object> copy) => Preferences.Restore(
        copy.Where(kept => !IsHere(kept.Key)).Concat(Preferences.Copy().Where(kept => IsHere(kept.Key))).ToDictionary());

    /// <summary>Deletes everything that belongs to the player.</summary>
    public static void DeletePlayersValues() => Preferences.DeleteAllBut(IsHere);
}
