using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>The simulated players, with their teams and chat messages. They're the same on every computer.</summary>
public sealed class Bots
{
    const string English = "en";

    readonly Dictionary<string, Bot> byId;

    public Bots()
    {
        byId = All.ToDictionary(bot => bot.Id);
        LastLevel = All.Max(bot => bot.Level);
        while (Resources.Has($"MASTER/000_NORMAL/000_NORMAL/{LastLevel}.bin")) LastLevel++;
    }

    /// <summary>The progress of a player who has cleared all levels, counted from 0.</summary>
    public int LastLevel { get; }

    /// <summary>Returns the progress that a game claims, limited to what is possible.</summary>
    public int LevelOf(int told) => Math.Clamp(told, 0, LastLevel);

    public sealed record Team(string Name, string Description, string Language, string Country, int Badge, string Type, int Required);

    public sealed record Member(string Team, string Player, string Rank);

    /// <summary>A chat message of the bots. A message with the occasion "answer" belongs to the "question" in the row above it.</summary>
    public sealed record Line(string Language, string Occasion, string Text);

    public IReadOnlyList<Bot> All { get; } = [.. Rows("players").Select((row, i) =>
        new Bot($"p{i + 1:D3}", row[0], row[1], int.Parse(row[2]), int.Parse(row[3]), int.Parse(row[4]),
            [.. row[5].Split(' ').Select(int.Parse)], double.Parse(row[6]), row[7]))];

    public IReadOnlyList<Team> Teams { get; } =
        [.. Rows("teams").Select(row => new Team(row[0], row[1], row[2], row[3], int.Parse(row[4]), row[5], int.Parse(row[6])))];

    public IReadOnlyList<Member> Members { get; } = [.. Rows("members").Select(row => new Member(row[0], row[1], row[2]))];

    public IReadOnlyList<Line> Lines { get; } = [.. Rows("chat").Select(row => new Line(row[0], row[1], row[2]))];

    /// <summary>Returns the messages for an occasion in the language of a country, or in English if there are none.</summary>
    public string[] LinesFor(string country, string occasion)
    {
        string language = Teams.FirstOrDefault(team => team.Country == country)?.Language ?? English;
        return Of(language) is { Length: > 0 } own ? own : Of(English);

        string[] Of(string language) =>
            [.. Lines.Where(line => line.Language == language && line.Occasion == occasion).Select(line => line.Text)];
    }

    /// <summary>Draws the given number of bots at random from those who take part, or all if there are fewer.</summary>
    public IEnumerable<Bot> Draw(int count, Func<Bot, bool> takesPart, Random random)
    {
        Bot[] people = [.. All.Where(takesPart)];
        random.Shuffle(people);
        return people.Take(count);
    }

    public Bot? Find(string id) => byId.GetValueOrDefault(id);

    static IEnumerable<string[]> Rows(string name)
    {
        using var reader = new StreamReader(typeof(Bots).Assembly.GetManifestResourceStream(name + ".tsv")!);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(line => line.TrimEnd('\r').Split('\t'));
    }
}
