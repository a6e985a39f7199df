/*
 * Checks the numbers that describe levels: the pack a level belongs to, its block count and life,
 * and the spreadsheet made from them. One small level with a wall goes through both ways of
 * counting, because they must differ.
 */
namespace Zephra.Game.Tests;

using static TileType;

public sealed class LevelStatisticsTests
{
    /// <summary>
    /// The first pack has 10 levels and the others 15, so 100 packs hold 10 + 99 * 15 = 1495
    /// levels. Index 1494 is the last one, and beyond it the result is -1.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(9, 1)]
    [InlineData(10, 2)]
    [InlineData(24, 2)]
    [InlineData(25, 3)]
    [InlineData(1494, 100)]
    [InlineData(1495, -1)]
    public void Levels_come_in_packs(int index, int pack) => Assert.Equal(pack, LevelStatistics.CalcPackIndex(index));

    /// <summary>In the spreadsheet, a wall counts as a block. In the level editor, it doesn't.</summary>
    [Fact]
    public void Walls_are_counted_in_the_spreadsheet_only()
    {
        var level = new LevelData { width = 5, height = 1, author = "=1,2" };
        TileType[] types = [NORMAL, NORMAL, NORMAL, INFINITYFIXED, BALLADD3];
        foreach (var type in types) level.tiles.Add(new(type, type == INFINITYFIXED ? 7 : 10, 0, 0));
        Assert.Equal((4, 7), (LevelStatistics.CalcTotalBlockCount(level), LevelStatistics.CalcAvgBlockLife(level)));
        Assert.Equal((3, 10), LevelStatistics.GetLife(level.tiles));

        string[] lines = LevelSpreadsheet.Write([level]).Split(Environment.NewLine);
        Assert.StartsWith("Level,Author,Reward,Pack,Type,Height,Width,Tile,Life(AVG),Balls,-0.5,-3,", lines[0]);
        Assert.Equal((38, 41), (lines[0].Split(',').Length, lines[1].Split(',').Length));
        // The author begins with "=", so an apostrophe keeps a spreadsheet from reading it as a
        // formula, and the quotes keep its comma from starting a new column.
        Assert.StartsWith("1,\"'=1,2\",0,1,NORMAL,1,5,4,7,0,1,0,", lines[2]);
    }
}
