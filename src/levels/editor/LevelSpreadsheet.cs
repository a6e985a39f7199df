/*
 * Builds one CSV text from a folder's levels: two header rows, then a row for each level. The
 * families table drives all three kinds of row, supplying the weights, the labels and the counts,
 * so these columns stay aligned when an entry is added or moved. Write joins the rows and Row
 * fills one of them, with LevelStatistics doing the counting.
 */
namespace Zephra;

using static TileType;

/// <summary>
/// Writes a table of all levels of a folder: a row for each level, with the number of its blocks of each family. The header has a weight
/// for each family.
/// </summary>
public static class LevelSpreadsheet
{
    public const string File = "levelmap.csv";

    /// <summary>
    /// Weights are strings, so they're written with a point in every culture; a decimal comma would
    /// split the cell. Families may overlap: a sliding BALLADD counts under both "AB" and "Move".
    /// "B" is capped at 1, so three boosters give 1.
    /// </summary>
    static readonly (string Weight, string Label, Func<LevelData, int> Count)[] families =
    [
        ("-0.5", "AB", Of(BALLADD, BALLADD2, BALLADD3)), ("-3", "B", level => Math.Min(1, Of(BOOSTER)(level))),
        ("-1", "L_H", Of(ROWHIT)),
        ("-1", "L_V", Of(COLUMNHIT)), ("-0.5", "Chain", Of(CHAIN)), ("-0.5", "Land", Of(LOCKDROP1, LOCKDROP2, LOCKDROP3)),
        ("-0.5", "Copy", Of(BALLCOPY)), ("-1", "Fix", Of(FIXED)), ("-10", "BB", Of(ALLBOMB)), ("-2", "Horizontal", Of(BOMB)),
        ("-2", "Vertical", Of(COLUMNBOMB)), ("-2", "Square", Of(AROUNDBOMB)), ("-2", "RB", Of(RANDOMBOMB)),
        ("-2.5", "Cross", Of(CROSSBOMB)), ("0.5", "Key", Of(KEY)), ("0.5", "Wall", Of(INFINITYFIXED)), ("1.5", "Ghost", Of(GC, GO)),
        ("1", "Move", LevelStatistics.CalcMoveBlockCount), ("1", "2x2", Of(TXT)), ("3", "CO", Of(CO, CC)),
        ("0", "Rotate", LevelStatistics.CalcRotateBlockCount), ("0", "MU", Of(MOVEUP)),
        ("0", "Warp", Of(PORTALIN, PORTALOUT)), ("0", "Coin", Of(COINADD)),
    ];

    static Func<LevelData, int> Of(params TileType[] types) => level => LevelStatistics.CalcBlockCount(level, types);

    public static string Write(IEnumerable<LevelData> levels)
    {
        // Both header rows and Row need ten cells before the families and four between them and
        // the stars. A column added to one must be added to all three.
        IEnumerable<IEnumerable<object>> rows =
        [
            ["Level", "Author", "Reward", "Pack", "Type", "Height", "Width", "Tile", "Life(AVG)", "Balls",
                .. families.Select(family => family.Weight), "튜닝여부", "", "장치개수", "점수"],
            ["", "", "", "", "", "1", "", "/10", "2", "/10", .. families.Select(family => family.Label), "", "T", "", "", "1Star",
                "2Star", "3Star"],
            .. levels.Select(Row),
        ];
        return string.Concat(rows.Select(row => string.Join(",", row) + Environment.NewLine)) + Environment.NewLine;
    }

    static IEnumerable<object> Row(LevelData level) =>
    [
        level.index + 1, Cell(level.author), level.reward, LevelStatistics.CalcPackIndex(level.index), level.type,
        level.height, level.width, LevelStatistics.CalcTotalBlockCount(level), LevelStatistics.CalcAvgBlockLife(level), level.ballCount,
        .. families.Select(family => (object)family.Count(level)), "", "", "", "", level.star1, level.star2, level.star3,
    ];

    /// <summary>Escapes a text for a CSV file, and keeps spreadsheets from taking it for a formula.</summary>
    static string Cell(string text)
    {
        // The apostrophe goes in before the quoting, so it ends up inside the quotes: =A,1 becomes
        // "'=A,1".
        if (text is ['=' or '+' or '-' or '@', ..]) text = $"'{text}";
        return text.AsSpan().IndexOfAny(",\"\r\n") < 0 ? text : $"\"{text.Replace("\"", "\"\"")}\"";
    }
}
