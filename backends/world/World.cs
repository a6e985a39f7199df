using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>The people whom a new player meets, the same on every machine: players, their teams, and what they say.</summary>
public sealed class World
{
    const string English = "en";

    readonly Dictionary<string, Person> byId;

    public World()
    {
        byId = People.ToDictionary(person => person.Id);
        LastLevel = People.Max(person => person.Level);
        while (Resources.Has($"MASTER/000_NORMAL/000_NORMAL/{LastLevel}.bin")) LastLevel++;
    }

    /// <summary>How far one can come: the game's levels are numbered from 0.</summary>
    public int LastLevel { get; }

    /// <summary>The nearest that somebody can have come to what his game says.</summary>
    public int LevelOf(int told) => Math.Clamp(told, 0, LastLevel);

    public sealed record Team(string Name, string Description, string Language, string Country, int Badge, string Type, int Required);

    public sealed record Member(string Team, string Player, string Rank);

    /// <summary>An answer belongs to the question above it.</summary>
    public sealed record Line(string Language, string Occasion, string Text);

    public IReadOnlyList<Person> People { get; } = [.. Rows("players").Select((row, i) =>
        new Person($"p{i + 1:D3}", row[0], row[1], int.Parse(row[2]), int.Parse(row[3]), int.Parse(row[4]),
            [.. row[5].Split(' ').Select(int.Parse)], double.Parse(row[6], System.Globalization.CultureInfo.InvariantCulture), row[7]))];

    public IReadOnlyList<Team> Teams { get; } =
        [.. Rows("teams").Select(row => new Team(row[0], row[1], row[2], row[3], int.Parse(row[4]), row[5], int.Parse(row[6])))];

    public IReadOnlyList<Member> Members { get; } = [.. Rows("members").Select(row => new Member(row[0], row[1], row[2]))];

    public IReadOnlyList<Line> Lines { get; } = [.. Rows("chat").Select(row => new Line(row[0], row[1], row[2]))];

    /// <summary>What one says on an occasion, as people speak in a country; where they haven't got a word for it, in English.</summary>
    public string[] LinesFor(string country, string occasion)
    {
        string language = Teams.FirstOrDefault(team => team.Country == country)?.Language ?? English;
        return Of(language) is { Length: > 0 } own ? own : Of(English);

        string[] Of(string language) =>
            [.. Lines.Where(line => line.Language == language && line.Occasion == occasion).Select(line => line.Text)];
    }

    /// <summary>So many of those who would take part, if there are so many.</summary>
    public IEnumerable<Person> Draw(int count, Func<Person, bool> takesPart, Random random)
    {
        Person[] people = [.. People.Where(takesPart)];
        random.Shuffle(people);
        return people.Take(count);
    }

    public Person? Find(string id) => byId.GetValueOrDefault(id);

    static IEnumerable<string[]> Rows(string name)
    {
        using var reader = new StreamReader(typeof(World).Assembly.GetManifestResourceStream(name + ".tsv")!);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(line => line.TrimEnd('\r').Split('\t'));
    }
}
