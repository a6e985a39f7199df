namespace Zephra.Tools.Levels;

using static TileType;

static class TileTypes
{
    /// Balls fly through these, and a level is cleared without them.
    public static bool IsToken(this TileType type) =>
        type is ROWHIT or COLUMNHIT or MOVEUP or BOOSTER or BALLCOPY or BALLADD or BALLADD2 or BALLADD3 or PORTALIN or PORTALOUT;

    /// Must be broken to clear the level.
    public static bool Counts(this TileType type) => type is not (NONE or INFINITYFIXED) && !type.IsToken();

    /// Doesn't come down with the rows.
    public static bool StaysPut(this TileType type) => type is FIXED or INFINITYFIXED or FCO or FCC or CHAIN;

    /// Cells that a block covers to the right and upwards.
    public static int Size(this TileType type) => type switch { TXT => 2, ALLBOMB => 3, _ => 1 };

    public static TileType TypeAt(this LevelData level, int x, int row) => level.tiles[x + row * level.width].type;
}
