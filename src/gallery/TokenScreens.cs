namespace Zephra;

/// Blocks that open and close, and what balls fly through.
static class TokenScreens
{
    public static readonly GalleryScreen[] All =
    [
        new("tokens", stage => BlockScreens.Board(stage,
            "rowhit 3, columnhit 12, moveup 1, balladd 1, balladd2 1, balladd3 1, booster 1, ballcopy 1, portalin 1",
            "portalout 1, go 6, gc 6, go 120, lock 5, lockdrop1 5, lockdrop2 5, lockdrop3 5, rot 12",
            "none 0, none 0, none 0, none 0, rot 99", "txt 7, none 0, txt 120")),
    ];
}
