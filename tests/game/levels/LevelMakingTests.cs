/*
 * Tests how levels are made outside the editor page: their text form, drawn sketches, a simulated
 * beginner and the rules that find faults. Most cases build a small board with Level and hand it
 * to LevelText or LevelRules, while the sketch cases go through Sketch.ReadAll. The expected
 * messages are compared word for word, so a change of wording in the tools has to be made here,
 * too.
 */
using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class LevelMakingTests
{
    /// <summary>
    /// Makes a board of 3 columns and 5 rows. The first nine cells, rows 1 to 3, stay empty, and
    /// the given tiles fill rows 4 and 5 from the left: the third tile is cell 11, which is column
    /// 3, row 4. Missing tiles become empty cells.
    /// </summary>
    static LevelData Level(params TileData[] tiles)
    {
        var level = new LevelData { width = 3, height = 5, visibleHeight = 5, ballCount = 1, star1 = 1, star2 = 2, star3 = 3,
            author = "me" };
        for (int i = 0; i < 15; i++) level.tiles.Add(i < 9 || i - 9 >= tiles.Length ? new(TileType.NONE, 0, 0, 0) : tiles[i - 9]);
        return level;
    }

    [Fact]
    public void A_level_is_written_row_by_row()
    {
        string text = LevelText.Write(Level(new TileData(TileType.ROT, 20, 0, -1)));
        Assert.StartsWith("""{"key":"","author":"me","index":0,"type":0,"tiles":[""", text);
        Assert.EndsWith(
            """],"height":5,"reward":0,"ballCount":1,"star1":1,"star2":2,"star3":3,"width":3,"visibleHeight":5}""", text.Trim());
        Assert.Equal("""{"type":29,"life":20,"moveRange":0,"rotDir":-1}""", text.Split('\n')[4][..47]);
        Assert.Equal(text, LevelText.Write(LevelText.Read(text)));
    }

    /// <summary>
    /// The last text is valid JSON, but it has one tile for a board of two cells.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("""{"tiles":[{"type":0}],"width":1,"height":2}""")]
    public void What_holds_no_level_is_an_error(string text) => Assert.ThrowsAny<Exception>(() => LevelText.Read(text));

    /// <summary>
    /// Count goes through the whole result, so a fault is thrown here even if the levels are read
    /// one at a time.
    /// </summary>
    [Theory]
    [InlineData("# 1 Kite\n.6.", "1 Kite: no balls")]
    [InlineData("# 1 Kite: balls 9, flor 3\n.6.", "1 Kite: 'flor' is no word for a level")]
    [InlineData("# 1 Kite: balls 9\n.6\n.6.", "1 Kite: '.6' isn't 3 cells wide")]
    [InlineData("# 1 Kite: balls 9\n.Q.", "1 Kite: 'Q' is no block")]
    [InlineData("# 1 Kite: balls 9\n.Q.\nQ := BRICK 3", "'BRICK 3': there is no such block")]
    public void The_error_says_what_is_wrong_with_a_drawn_level(string drawing, string fault) =>
        Assert.Equal(fault, Assert.Throws<FormatException>(() => Sketch.ReadAll(drawing).Count()).Message);

    [Fact]
    public void A_beginner_wins_the_first_level() => Assert.InRange(Verdict.Of(Root.Data.pack[0], 10, isBeginner: true).Clears, 0.8, 1);

    [Theory]
    [InlineData(null, TileType.NORMAL)]
    [InlineData("nothing to break", TileType.INFINITYFIXED)]
    [InlineData("a lock without a key", TileType.LOCK)]
    [InlineData("column 3, row 4: ALLBOMB sticks out of the board", TileType.NONE, TileType.NONE, TileType.ALLBOMB)]
    [InlineData("column 1, row 4: TXT overlaps another block", TileType.TXT, TileType.NORMAL)]
    [InlineData("the key lies behind its own locks",
        TileType.LOCK, TileType.LOCK, TileType.LOCK, TileType.INFINITYFIXED, TileType.KEY, TileType.INFINITYFIXED)]
    public void A_level_that_cannot_be_won_is_noticed(string? fault, params TileType[] types)
    {
        // Empty cells get life 0 and all others 5, so that life itself is no fault. A bad board
        // may have further faults, so only the expected one is looked for, while the good board
        // must have none.
        var faults = LevelRules.Faults(Level([.. types.Select(type => new TileData(type, type == TileType.NONE ? 0 : 5, 0, 0))]))
            .Select(found => found.Text);
        if (fault == null) Assert.Empty(faults);
        else Assert.Contains(fault, faults);
    }

    /// <summary>
    /// Each number is a cell. Its block slides this many columns to the right, or to the left if the number is negative. With 0, the cell
    /// is empty.
    /// </summary>
    [Theory]
    [InlineData(true, 1, 1, 0)]
    [InlineData(true, 0, -1, 0)]
    [InlineData(false, 1, 0, -1)]
    [InlineData(false, 1, -1, 0)]
    [InlineData(false, 2, 1, 0)]
    public void Blocks_that_slide_into_each_other_are_noticed(bool isRight, params int[] ranges)
    {
        // The number gives both the life and the signed range. With 1, 1, 0 both blocks move right
        // in step and never meet. With 2, 1, 0 both would reach column 3, and with 1, 0, -1 both
        // would reach column 2.
        var level = Level([.. ranges.Select(range =>
            new TileData(range == 0 ? TileType.NONE : TileType.NORMAL, Math.Abs(range), range, 0))]);
        Assert.Equal(isRight, !LevelRules.Faults(level).Any());
    }
}
