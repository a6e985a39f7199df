using System.Numerics;

namespace Zephra;

/// <summary>Gallery screens of blocks that open and close, and of tokens: blocks that balls fly through.</summary>
static class TokenScreens
{
    public static readonly GalleryScreen[] All =
    [
        new("tokens", stage => BlockScreens.Board(stage,
            "rowhit 3, columnhit 12, moveup 1, balladd 1, balladd2 1, balladd3 1, booster 1, ballcopy 1, portalin 1",
            "portalout 1, go 6, gc 6, go 120, lock 5, lockdrop1 5, lockdrop2 5, lockdrop3 5, rot 12",
            "-, -, -, -, rot 99", "txt 7, -, txt 120")),
        .. Volley("token-lines",
            "normal 9, normal 9, normal 9, normal 9, columnhit 9, normal 9, normal 9, normal 9, normal 9",
            "normal 9, normal 9, normal 9, -, normal 30",
            "-",
            "normal 9, normal 9, normal 9, normal 9, rowhit 9, normal 9, normal 9, normal 9, normal 9"),
        .. Volley("token-gifts", "normal 9", "-, -, -, -, booster 1", "-", "-, -, -, -, balladd3 1"),
        .. Volley("token-balls", "normal 9", "-", "-, -, -, -, moveup 1", "-, -, -, -, ballcopy 1"),
        .. Volley("token-portal", "-, portalout 1, -, -, -, -, normal 9", "-", "-, -, -, -, portalin 1"),
        .. Turns("closed", "go 6, gc 6, lock 5, lockdrop1 5, lockdrop2 5, lockdrop3 5, txt 20", "-"),
    ];

    /// <summary>Shoots balls straight up the middle, and shows the board during the volley and after the turn.</summary>
    static IEnumerable<GalleryScreen> Volley(string name, params string[] rows)
    {
        foreach (var (when, seconds) in new[] { ("now", 0.25), ("soon", 0.6), ("later", 1.2), ("over", 8) })
            yield return new($"{name}-{when}", stage =>
            {
                var game = BlockScreens.Board(stage, rows);
                game.ShootBall(game.EndPoint + Vector2.UnitY);
                stage.Seconds(seconds);
            });
    }

    /// <summary>Ends a turn without a volley. Shows the board while the rows move down and the locks open, and afterwards.</summary>
    static IEnumerable<GalleryScreen> Turns(string name, params string[] rows)
    {
        foreach (var (when, seconds) in new[] { ("now", 0.1), ("soon", 0.25), ("over", 1) })
            yield return new($"{name}-{when}", stage =>
            {
                var game = BlockScreens.Board(stage, rows);
                game.MoveBlocks();
                foreach (var block in game.Blocks.OfType<LockBlock>()) block.UnLock();
                stage.Seconds(seconds);
            });
    }
}
