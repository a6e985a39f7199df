using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Chambers between blocks whose gaps, even from corner to corner, are slightly narrower than a ball.</summary>
sealed class NarrowGapsScene : SoakScene
{
    const double Gap = 0.09;

    /// <summary>The cells of the board: # is a block, and each letter stands for a chamber.</summary>
    static readonly string[] map =
    [
        "aa#bbb#cc",
        "a#d#b#e#c",
        "#ddd#eee#",
        "f#d#g#e#h",
        "ff#ggg#hh",
        "f#i#g#j#h",
        "#iii#jjj#",
        "k#i#l#j#m",
        "kk#lll#mm",
        "kkk#l#mmm",
        "kkkk#mmmm",
        "####n####",
        "ooo#n#ppp",
        "oooo#pppp",
        "ooo#q#ppp",
        "oo#qqq#pp",
        "o#qqqqq#p",
        "#r#qqq#s#",
        "rrr#q#sss",
        "rrrr#ssss",
    ];

    readonly Dictionary<Disc, char> chambers = [];

    public NarrowGapsScene()
    {
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
                if (map[row][column] == '#') AddBox(CenterOf(column, row), CellWidth - Gap, CellHeight - Gap);
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
                if (map[row][column] != '#') chambers[AddBall(CenterOf(column, row))] = map[row][column];
    }

    protected override string? FaultOf(Disc ball) => base.FaultOf(ball)
        ?? (ChamberAt(ball.Position) == chambers[ball] ? null : $"has left its chamber {chambers[ball]}");

    static char ChamberAt(Vec place) => map[(int)(place.Y / CellHeight)][(int)(place.X / CellWidth)];
}
