/*
 * Builds gallery entries that show blocks at rest, in motion and after hits. Board turns rows of
 * text into a level, starts play and waits until the start display is gone; the other helpers work
 * on the game that it returns. After makes three entries from one board description, and each of
 * them builds its own board and hits the blocks anew, so the three pictures share no game.
 */
namespace Zephra;

/// <summary>Gallery screens of all kinds of blocks and their effects.</summary>
static class BlockScreens
{
    /// <summary>
    /// Each call of After is spread into three entries, so its six calls and the two single screens
    /// make 20 entries.
    /// </summary>
    public static readonly GalleryScreen[] All =
    [
        new("blocks", stage => Board(stage,
            "normal 3, ld 3, lu 3, rd 3, ru 3, fixed 5",
            "co 6, cc 6, fco 6, fcc 6, coinadd 4, key 5",
            "bomb 5, columnbomb 12, crossbomb 7, aroundbomb 25, randombomb 6, chain 120, allbomb 40",
            "-, -, -, -, -, infinityfixed 0")),
        .. After("block-crash", game => game.RemoveBlocks, "normal 1, normal 1, normal 1"),
        .. After("block-crash-skin", game =>
        {
            // The sprite has to be set before the first block is hit. This works because the
            // function that picks the blocks runs after the board is built and before any hit.
            game.BlockParticleSprite = Sprites.Find("particle_smile");
            return game.RemoveBlocks;
        }, "normal 1, -, normal 1"),
        .. After("block-bomb", Bombs,
            "-, normal 6, normal 6, normal 6, -, -, normal 4, normal 4, normal 4",
            "-, normal 6, aroundbomb 1, normal 6, -, -, normal 4, normal 4, normal 4",
            "-, normal 6, normal 6, normal 6, -, -, normal 4, normal 4, normal 4",
            "-, -, -, -, -, -, -, crossbomb 1",
            "normal 2, normal 2, normal 2, bomb 1, normal 2"),
        .. After("block-firecracker", Bombs,
            "normal 3, normal 3, normal 3",
            "normal 5, normal 5, normal 5, normal 5, randombomb 1, normal 5", "normal 2"),
        .. After("block-allbomb", Bombs,
            "normal 3, normal 3, normal 3, -, -, -, normal 5, normal 5, normal 5",
            "normal 3, normal 3, normal 3, -, -, -, normal 5, normal 5, normal 5",
            "normal 3, normal 3, normal 3, allbomb 1, -, -, normal 5, normal 5, normal 5",
            "normal 6, normal 6, normal 6, normal 6, normal 6, normal 6, normal 6, normal 6, normal 6"),
        .. After("block-pays", game => game.RemoveBlocks.Where(block => block.TT != TileType.LOCK),
            "coinadd 1, -, key 1, -, lock 3, lock 4", "-, -, -, -, -, chain 2"),
        new("block-shutters", stage =>
        {
            var game = Board(stage, "co 6, cc 6, fco 6, fcc 6, normal 20");
            game.MoveBlocks();
            stage.Seconds(0.12);
        }),
    ];

    /// <summary>
    /// The type test also accepts classes derived from these three. The filter runs only when the
    /// result is enumerated.
    /// </summary>
    static IEnumerable<CBlock> Bombs(GameManager game) =>
        game.RemoveBlocks.Where(block => block is BombBlock or RandomBombBlock or AllBlock);

    /// <summary>
    /// Hits some blocks of a board, and shows the board at three moments: at once, a little later, and when everything is over.
    /// </summary>
    static IEnumerable<GalleryScreen> After(string name, Func<GameManager, IEnumerable<CBlock>> struck, params string[] rows)
    {
        foreach (var (when, seconds) in new[] { ("now", 0.1), ("soon", 0.4), ("later", 1.6) })
            yield return new($"{name}-{when}", stage =>
            {
                // ToArray settles which blocks are struck before the first hit, so a hit can't
                // disturb the enumeration or change the choice.
                foreach (var block in struck(Board(stage, rows)).ToArray()) block.HitBlock(BallType.NORMAL);
                stage.Seconds(seconds);
            });
    }

    public static GameManager Board(Stage stage, params string[] rows)
    {
        // A slash separates the rows in the level text, so a row must not contain one itself.
        var game = PlayScreens.Play(stage, LittleLevel.Parse(string.Join('/', rows), balls: 30, visibleHeight: 14, width: 9));
        stage.Until(() => !game.gameStart.Owner.Active);
        return game;
    }
}
