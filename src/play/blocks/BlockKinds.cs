/*
 * Holds one BlockKind for each listed tile type and hands them out in three ways: All keeps the
 * order, Find and the Kind property look a type up in an index, and Register passes makers of
 * blocks to Templates. A line in the table sets only what differs from the defaults that BlockKind
 * derives from the family; a Token, for example, has no life and needn't be broken. The order
 * inside "with" matters: setting IsHelp also sets IsCounted to the opposite, so MOVEUP, which
 * helps but is counted, has to set IsCounted after it.
 */
namespace Zephra;

using static BlockFamily;
using static RocketAim;
using static TileType;

/// <summary>
/// The table of all types of blocks. A new one needs a class, sprites and a line here; its number in level files comes from
/// <see cref="TileType"/>.
/// </summary>
public static class BlockKinds
{
    /// <summary>
    /// Brick has to be the first sprite of a kind, since IsColored looks for the "#" only there. At
    /// colour step 3, "obj_brick_#_ld" becomes "obj_brick_3_ld".
    /// </summary>
    const string Brick = "obj_brick_#", Shutter = "MetalSprite_8", Nails = "obj_nail";

    /// <summary>All types of blocks, in the order in which the level editor offers them.</summary>
    public static IReadOnlyList<BlockKind> All { get; } =
    [
        Kind<EmptyBlock>(NONE, None),

        Kind<BoxBlock>(NORMAL, Plain, Brick) with { Mission = "block" },
        Kind<LDBlock>(LD, Plain, $"{Brick}_ld"),
        Kind<LUBlock>(LU, Plain, $"{Brick}_lu"),
        Kind<RDBlock>(RD, Plain, $"{Brick}_rd"),
        Kind<RUBlock>(RU, Plain, $"{Brick}_ru"),
        Kind<RotBlock>(ROT, Plain, $"{Brick}_tri"),
        Kind<TxTBlock>(TXT, Plain, "brick_text_block") with { Span = 2, Mission = "text" },
        Kind<InfinityFixedBlock>(INFINITYFIXED, Plain, "brick_nolife") with
        {
            IsFixed = true, IsToBreak = false, IsSpared = true, HasLife = false, IsCounted = false,
        },
        Kind<KeyBlock>(KEY, Plain, "birck_key") with { Mission = "key" },
        Kind<CoinAddBlock>(COINADD, Plain, "brick_coin"),

        Kind<FixedBlock>(FIXED, Covered, Brick, Nails) with { IsFixed = true },
        Kind<ChainBlock>(CHAIN, Covered, Brick, "brick_chain_plain") with { IsFixed = true, Mission = "chain" },
        Kind<LockBlock>(LOCK, Covered, Brick, "brick_lock"),
        Kind<GhostBlock>(GO, Covered, Brick, "brick_ghost_on") with { Mission = "ghost" },
        Kind<GhostBlock>(GC, Covered, Brick, "brick_ghost_off") with { IsSpared = true, Rockets = Never, Mission = "ghost" },
        Kind<ChangeBlock>(CO, Covered, Brick, Shutter),
        Kind<ChangeBlock>(CC, Covered, Brick, Shutter) with { Rockets = AtNeed },
        Kind<FixedChangeBlock>(FCO, Covered, Brick, Shutter, Nails) with { IsFixed = true },
        Kind<FixedChangeBlock>(FCC, Covered, Brick, Shutter, Nails) with { IsFixed = true, Rockets = AtNeed },
        Kind<LockDropBlock>(LOCKDROP1, Covered, Brick, "brick_land_0"),
        Kind<LockDropBlock>(LOCKDROP2, Covered, Brick, "brick_land_1"),
        Kind<LockDropBlock>(LOCKDROP3, Covered, Brick, "brick_land_2"),

        Kind<BombBlock>(BOMB, Bomb, "brick_bomb_horiznontal") with { Rockets = AtNeed, Mission = "bomb" },
        Kind<BombBlock>(COLUMNBOMB, Bomb, "brick_bomb_vertical") with { Mission = "bomb" },
        Kind<BombBlock>(CROSSBOMB, Bomb, "brick_bomb_cross") with { Mission = "bomb" },
        Kind<BombBlock>(AROUNDBOMB, Bomb, "brick_bomb_around") with { Mission = "bomb" },
        Kind<RandomBombBlock>(RANDOMBOMB, Bomb, "brick_ firecracker_brick", "brick_firecracker") with { Rockets = AtNeed },
        Kind<AllBlock>(ALLBOMB, Bomb, "brick_allbomb") with { Span = 3, Rockets = Never, HasLife = false },

        Kind<BallAddBlock>(BALLADD, Token, "item_addball_1") with { Balls = 1, IsSpared = true, IsHelp = true },
        Kind<BallAddBlock>(BALLADD2, Token, "item_addball_2") with { Balls = 2, IsHelp = true },
        Kind<BallAddBlock>(BALLADD3, Token, "item_addball_3") with { Balls = 3, IsHelp = true },
        Kind<BallCopyBlock>(BALLCOPY, Token, "item_copy"),
        Kind<BoosterBlock>(BOOSTER, Token, "item_power") with { IsSpared = true, Mission = "power", IsHelp = true },
        Kind<RowHitBlock>(ROWHIT, Token, "item_remove_ horizontal") with { IsSpared = true, Mission = "line", IsHelp = true },
        Kind<ColumnHitBlock>(COLUMNHIT, Token, "item_remove_ vertical") with { IsSpared = true, Mission = "line", IsHelp = true },
        Kind<MoveUpBlock>(MOVEUP, Token, "item_moveup") with { IsSpared = true, IsHelp = true, IsCounted = true },
        Kind<PortalBlock>(PORTALIN, Token, "item_in"),
        Kind<PortalBlock>(PORTALOUT, Token, "item_out"),
    ];

    /// <summary>
    /// Has to stay below All: static fields are initialised in the order of the text, so further up
    /// All would still be null. A type that is listed twice makes ToDictionary throw, and then the
    /// class can't be used.
    /// </summary>
    static readonly Dictionary<TileType, BlockKind> byType = All.ToDictionary(kind => kind.Type);

    /// <summary>
    /// The template is the name of the class, so kinds with the same T share it, as the four of
    /// BombBlock do. T needs a constructor without parameters; what sets such kinds apart comes
    /// from the BlockKind that Build receives.
    /// </summary>
    static BlockKind Kind<T>(TileType type, BlockFamily family, params string[] pictures) where T : CBlock, new() =>
        new(type, family, typeof(T).Name, () => new T()) { Pictures = pictures };

    public static void Register()
    {
        // No block is made here: the lambda runs only when a block is asked for, and each one
        // keeps the kind of its own pass through the loop.
        foreach (var kind in All) Templates.Add(kind.Template, () => kind.Make().Build(kind));
    }

    /// <summary>Returns the properties of a type, or null if there's no block with it.</summary>
    public static BlockKind? Find(TileType type) => byType.GetValueOrDefault(type);

    /// <summary>
    /// For a type without a line in the table, Kind throws a KeyNotFoundException. Where that can
    /// happen, call Find and check for null.
    /// </summary>
    extension(TileType type)
    {
        /// <summary>The properties of a type, which must exist.</summary>
        public BlockKind Kind => byType[type];
    }
}
