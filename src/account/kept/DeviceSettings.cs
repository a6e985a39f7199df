using System.Text.RegularExpressions;

namespace Zephra;

/// <summary>
/// What the preferences keep has three owners. Most of it is the player's, and goes where he goes. What lies below "here/" is the
/// computer's: whoever plays there next finds it as it was. Records of levels and balls are the player's too, but go with his stars.
/// </summary>
static partial class DeviceSettings
{
    const string Beginning = "here/";

    public static string Place(string key) => Beginning + key;

    static bool IsHere(string key) => key.StartsWith(Beginning, StringComparison.Ordinal);
    static bool Travels(string key) => !IsHere(key) && !OfLevelOrBall.IsMatch(key);

    /// <summary>Such as 000_NORMAL/000_NORMAL/7 and ball/obj_ball_3.</summary>
    [GeneratedRegex("^([0-9]{3}_[A-Z]+|ball)/")] private static partial Regex OfLevelOrBall { get; }

    /// <summary>What goes with the player to his other computers, in an order that says when nothing has changed.</summary>
    public static SortedDictionary<string, object> PlayersValues =>
        new(Preferences.Copy().Where(static kept => Travels(kept.Key)).ToDictionary(), StringComparer.Ordinal);

    /// <summary>In place of what is here. What comes from elsewhere decides about nothing else.</summary>
    public static void Replace(IReadOnlyDictionary<string, object> players)
    {
        Preferences.DeleteAllBut(static key => !Travels(key));
        foreach (var (key, value) in players)
            if (Travels(key) && Read(value) is { } read) Preferences.Set(key, read);
    }

    /// <summary>Numbers come back from JSON as wide as they can be.</summary>
    static object? Read(object value) => value switch
    {
        long number => (int)number,
        double number => (float)number,
        int or float or string => value,
        _ => null,
    };

    /// <summary>
    /// All of the player's is as it was in an earlier copy of the preferences. What the computer knows stays: the services' marks are not
    /// put back with it, or his game and theirs would look like two.
    /// </summary>
    public static void PutBack(IReadOnlyDictionary<string, object> copy) => Preferences.Restore(
        copy.Where(static kept => !IsHere(kept.Key)).Concat(Preferences.Copy().Where(static kept => IsHere(kept.Key))).ToDictionary());

    /// <summary>The player is gone from here.</summary>
    public static void KeepOnly() => Preferences.DeleteAllBut(IsHere);
}
