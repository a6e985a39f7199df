namespace Zephra.Tools;

using static TileType;

/// <summary>
/// A level drawn with letters, top row first:
/// <code>
/// # 7 Paper boat: balls 20, volleys 6, floor 6
/// ....6....
/// ..d66.2..
/// 4b7.7.7d4
/// q4444444p
/// </code>
/// The digits 1 to 6 are ordinary blocks: the digit is the colour, and the block's life is in proportion to it. The letters b, d, q and p
/// are triangles: the letter's stem is at the upright side, and its belly in the wide half. The digits 7, 8 and 9 give 1, 2 and 3 balls. A
/// dot is an empty cell. A big block's letter stands in its lower left cell, with colons in its other cells. The table below has all other
/// letters.
/// A line such as "K := KEY 2" gives a letter another meaning in this level: a type of block, and then its colour, "=life", "slide 2"
/// or "spin -1". Blocks without a colour take a neighbour's.
/// The first line has the level's number, its name and its settings: balls; volleys (the most that the level should take); floor (the empty
/// rows below the drawing); visible (the rows in view); hard, superhard or easy; clear (the wanted share of wins, in percent); beginner
/// (the least share of a beginner's wins, in percent); reward; mirror (only the left half is drawn).
/// </summary>
sealed class Sketch
{
    static readonly Dictionary<char, string> usualLetters = new()
    {
        ['b'] = "LD", ['p'] = "LU", ['d'] = "RD", ['q'] = "RU", ['X'] = "INFINITYFIXED =1", ['F'] = "FIXED",
        ['='] = "BOMB", ['I'] = "COLUMNBOMB", ['+'] = "CROSSBOMB", ['*'] = "AROUNDBOMB", ['%'] = "RANDOMBOMB",
        ['7'] = "BALLADD =1", ['8'] = "BALLADD2 =2", ['9'] = "BALLADD3 =3",
        ['Z'] = "BOOSTER =1", ['Y'] = "BALLCOPY =1", ['^'] = "MOVEUP =1",
        ['-'] = "ROWHIT =10", ['|'] = "COLUMNHIT =10", ['<'] = "PORTALIN =1", ['>'] = "PORTALOUT =1",
        ['$'] = "COINADD", ['K'] = "KEY", ['L'] = "LOCK", ['H'] = "CHAIN", ['G'] = "GO", ['g'] = "GC",
        ['C'] = "CO", ['c'] = "CC", ['N'] = "FCO", ['n'] = "FCC",
        ['u'] = "LOCKDROP1", ['v'] = "LOCKDROP2", ['w'] = "LOCKDROP3", ['R'] = "ROT spin 1", ['r'] = "ROT spin -1", ['t'] = "ROT",
        ['T'] = "TXT 6", ['A'] = "ALLBOMB 6",
    };

    public readonly int Number;
    public readonly string Name;
    public readonly LevelData Level = new() { author = "Zephra", key = "sketch" };
    public readonly double MaxVolleys = 8, WantedClears, BeginnersClears;
    public readonly bool IsEasy;
    readonly int[] colors;

    public static IEnumerable<Sketch> ReadAll(string drawings) => drawings
        .Split("# ", StringSplitOptions.RemoveEmptyEntries)
        .Select(text => new Sketch(text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)));

    Sketch(string[] lines)
    {
        var title = lines[0].Split(':')[0];
        Number = int.Parse(title.Split(' ')[0]);
        Name = title[(title.IndexOf(' ') + 1)..];
        var words = lines[0][title.Length..].Split([':', ','], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(word => word.Split(' ')).ToDictionary(word => word[0], word => int.Parse(word.Length > 1 ? word[1] : "1"));
        int Word(string name, int otherwise = 0) => words.Remove(name, out int value) ? value : otherwise;
        (Level.ballCount, Level.reward) = (Word("balls"), Word("reward"));
        if (Level.ballCount < 1) throw new FormatException($"{title}: no balls");
        Level.type = Word("superhard") > 0 ? LevelType.SUPERHARD : Word("hard") > 0 ? LevelType.HARD : LevelType.NORMAL;
        MaxVolleys = Word("volleys", 8);
        WantedClears = Word("clear") / 100.0;
        IsEasy = Word("easy") > 0;
        BeginnersClears = Word("beginner", Level.type switch { LevelType.HARD => 30, LevelType.SUPERHARD => 20, _ => 72 }) / 100.0;

        var letters = new Dictionary<char, string>(usualLetters);
        foreach (var line in lines.Where(line => line.Contains(" := "))) letters[line[0]] = line[5..];
        string[] rows = [.. lines.Skip(1).Where(line => !line.Contains(" := ")).Reverse()];
        int drawn = rows[0].Length, floor = Word("floor", 5);
        if (Array.Find(rows, row => row.Length != drawn) is { } odd)
            throw new FormatException($"{title}: '{odd}' isn't {drawn} cells wide");
        bool isMirrored = Word("mirror") > 0;
        Level.width = isMirrored ? 2 * drawn - 1 : drawn;
        Level.height = rows.Length + floor;
        Level.visibleHeight = Word("visible", Level.height <= 17 ? Level.height : 14);
        if (words.Count > 0) throw new FormatException($"{title}: '{words.Keys.First()}' is no word for a level");
        colors = new int[Level.width * Level.height];
        foreach (int _ in colors) Level.tiles.Add(new(NONE, 0, 0, 0));

        for (int y = 0; y < rows.Length; y++)
            for (int x = 0; x < drawn; x++)
            {
                if (rows[y][x] is '.' or ':') continue;
                char letter = rows[y][x];
                var (tile, color) = Read(letter is >= '1' and <= '6' ? $"NORMAL {letter}" : letters.GetValueOrDefault(letter)
                    ?? throw new FormatException($"{title}: '{letter}' is no block"));
                Put(x, y + floor, tile, color);
                if (isMirrored && x < drawn - 1) Put(Level.width - x - tile.type.Kind.Span, y + floor, Mirrored(tile), color);
            }
        for (int pass = 0; pass < 4; pass++) ColorFromNeighbours();
        for (int i = 0; i < colors.Length; i++)
            if (Level.tiles[i] is { life: 0, type: not NONE } && colors[i] == 0) colors[i] = 3;
    }

    void Put(int x, int row, TileData tile, int color) =>
        (Level.tiles[x + row * Level.width], colors[x + row * Level.width]) = (tile, color);

    static (TileData Tile, int Color) Read(string meaning)
    {
        var words = meaning.Split(' ');
        if (!Enum.TryParse(words[0], out TileType type)) throw new FormatException($"'{meaning}': there is no such block");
        var tile = new TileData(type, 0, 0, 0);
        int color = 0;
        for (int i = 1; i < words.Length; i++)
            if (words[i] == "slide") tile.moveRange = int.Parse(words[++i]);
            else if (words[i] == "spin") tile.rotDir = int.Parse(words[++i]);
            else if (words[i][0] == '=') tile.life = int.Parse(words[i][1..]);
            else color = int.Parse(words[i]);
        return (tile, color);
    }

    static TileData Mirrored(TileData tile)
    {
        var type = tile.type switch { LD => RD, RD => LD, LU => RU, RU => LU, var same => same };
        return new(type, tile.life, -tile.moveRange, -tile.rotDir);
    }

    void ColorFromNeighbours()
    {
        var before = (int[])colors.Clone();
        int Near(int i, int dx, int dy)
        {
            int x = i % Level.width + dx, row = i / Level.width + dy;
            return x < 0 || row < 0 || x >= Level.width || row >= Level.height ? 0 : before[x + row * Level.width];
        }
        for (int i = 0; i < colors.Length; i++)
        {
            var tile = Level.tiles[i];
            if (tile.type == NONE || tile.life > 0 || colors[i] > 0) continue;
            int side = tile.type is RD or RU ? 1 : -1, up = tile.type is LU or RU ? 1 : -1;
            int[] near = [Near(i, side, 0), Near(i, 0, up), Near(i, -side, 0), Near(i, 0, -up)];
            colors[i] = Array.Find(near, color => color > 0);
        }
    }

    /// <summary>Returns the letters of a level's special blocks, with "~" if any of them slides.</summary>
    public static string Specials(LevelData level)
    {
        var types = level.tiles.Where(tile => tile.type is not (LD or LU or RD or RU)).Select(tile => $"{tile.type}").ToHashSet();
        var letters = usualLetters.Where(letter => types.Remove(letter.Value.Split(' ')[0])).Select(letter => letter.Key);
        return string.Concat(letters) + (level.tiles.Exists(tile => tile.moveRange != 0) ? "~" : "");
    }

    /// <summary>
    /// Sets the life of all blocks that have none of their own. It's in proportion to the number of the colour; the unit is the life
    /// for colour 1.
    /// </summary>
    public void SetLife(double unit)
    {
        int strongest = colors.Max(), most = (int)(strongest * unit);
        for (int i = 0; i < colors.Length; i++)
            if (colors[i] > 0) Level.tiles[i].life = Math.Max(1, colors[i] * most / strongest);
    }
}
