using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// The people as whom a player can sign in when the game runs its own services. Each of them shows another case: some have a save at a
/// certain level already, and some seem to play on at another computer.
/// </summary>
static class SamplePeople
{
    public const string Fails = "minjun", NeverAnswers = "tobi", HasFriends = "oleh";

    public sealed record Person(string Id, string Name, string Language, int Avatar, int Level = 0, bool PlaysOnElsewhere = false);

    public static IReadOnlyList<Person> All { get; } =
    [
        new("marisol", "Marisol Vega", "es", 5),
        new("yui", "結衣", "ja", 4, Level: 112),
        new(HasFriends, "Олег Бондар", "uk", 8),
        new("layla", "ليلى حداد", "ar", 12, Level: 31, PlaysOnElsewhere: true),
        new(Fails, "박민준", "ko", 7),
        new(NeverAnswers, "Tobi Lindqvist", "sv", 1),
    ];

    public static Person? Find(string id) => All.FirstOrDefault(person => person.Id == id);

    /// <summary>Returns the records of a save in which all levels below the given one are cleared.</summary>
    public static Dictionary<string, string> GameAt(int level) => new()
    {
        ["gamedata"] = Json.Compact.Write(
            new { lastLevelIndex = level - 1, starCounts = Enumerable.Range(1, level - 1).Select(i => 1 + i * 7 % 3) }),
        ["walletdata"] = $"""["coin", {level * 35}, "hammer", {level / 20}, "thunder", {level / 25}]""",
    };
}
