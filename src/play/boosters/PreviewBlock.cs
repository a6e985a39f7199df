/*
 * Turns one tile of a level into the names of the sprites that picture it, without keeping any
 * state. LevelPreview.Show calls it for each tile, looks the names up and draws the sprites in
 * array order, so a later name covers an earlier one. The caller also picks the life that counts
 * as full: the largest in view, or a fixed one for rows above.
 */
namespace Zephra;

/// How a tile looks in the preview of its level: a brick in the colour of its life or a picture of its own, and what lies on it.
public static class PreviewBlock
{
    /// From the lowest picture to the highest. An empty tile has none.
    public static string[] GetSprites(TileData tile, int blockMaxLife)
    {
        // The cast keeps the fraction: a life of 30 out of 120 gives 0.25, where integer division
        // would give 0. Rows above the view can exceed 1, as 180 out of 120 gives 1.5.
        string brick = $"obj_brick_{GameManager.GetSpriteIndex((float)tile.life / blockMaxLife)}";
        // Show skips a name without a sprite, so a misspelt one just leaves a gap. It also
        // compares with "brick_firecracker" to turn that picture by 60 degrees. Types not listed
        // here draw nothing.
        return tile.type switch
        {
            TileType.NORMAL => [brick],
            TileType.LD => [$"{brick}_ld"],
            TileType.LU => [$"{brick}_lu"],
            TileType.RD => [$"{brick}_rd"],
            TileType.RU => [$"{brick}_ru"],
            TileType.ROT => [$"{brick}_tri"],
            TileType.FIXED => [brick, "obj_nail"],
            TileType.INFINITYFIXED => ["brick_nolife"],
            TileType.CO or TileType.CC => [brick, "MetalSprite_8"],
            TileType.FCO or TileType.FCC => [brick, "MetalSprite_8", "obj_nail"],
            TileType.LOCK => [brick, "brick_lock"],
            TileType.GO => [brick, "brick_ghost_on"],
            TileType.GC => [brick, "brick_ghost_off"],
            TileType.CHAIN => [brick, "brick_chain_plain"],
            TileType.LOCKDROP1 => [brick, "brick_land_0"],
            TileType.LOCKDROP2 => [brick, "brick_land_1"],
            TileType.LOCKDROP3 => [brick, "brick_land_2"],
            TileType.TXT => ["brick_text_block"],
            TileType.ALLBOMB => ["brick_allbomb"],
            TileType.BOMB => ["brick_bomb_horiznontal"],
            TileType.COLUMNBOMB => ["brick_bomb_vertical"],
            TileType.CROSSBOMB => ["brick_bomb_cross"],
            TileType.AROUNDBOMB => ["brick_bomb_around"],
            TileType.RANDOMBOMB => ["brick_ firecracker_brick", "brick_firecracker"],
            TileType.KEY => ["birck_key"],
            TileType.COINADD => ["brick_coin"],
            TileType.ROWHIT => ["item_remove_ horizontal"],
            TileType.COLUMNHIT => ["item_remove_ vertical"],
            TileType.MOVEUP => ["item_moveup"],
            TileType.BALLADD => ["item_addball_1"],
            TileType.BALLADD2 => ["item_addball_2"],
            TileType.BALLADD3 => ["item_addball_3"],
            TileType.BALLCOPY => ["item_copy"],
            TileType.BOOSTER => ["item_power"],
            TileType.PORTALIN => ["item_in"],
            TileType.PORTALOUT => ["item_out"],
            _ => [],
        };
    }
}
