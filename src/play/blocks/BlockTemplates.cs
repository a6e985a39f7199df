/*
 * Registers, under the name of each kind of block, a function that assembles a scene object for
 * it. Most go through Add, which makes a block with its own cover and hands it to Build; Build
 * gathers the picture, damage pictures, number, cover, collider and motion around it. RotBlock and
 * AllBlock correct the size afterwards, and TxTBlock assembles its own tree. The number's styles
 * are shared through one cache.
 */
using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// Builds the blocks: brick, flashes, number, what lies on it, and its shape.
static class BlockTemplates
{
    /// A brick as it's drawn and as balls meet it.
    const float BrickWidth = 0.60f, BrickHeight = 0.45f;

    /// Canvas units of a pixel of the brick sprites.
    const float SpriteScale = BrickWidth * Canvas.PerUnit / 68;

    /// The numbers' outlines by colour step; the first for bricks of other colours.
    static readonly SKColor[] outlines =
        [new(0xFF120C33), new(0xFFA45C00), new(0xFF04573A), new(0xFF0C3D94), new(0xFF2F0A73), new(0xFF861448), new(0xFF6E0A04)];

    /// <summary>
    /// Styles made so far, by their size in sprite pixels and their colour step.
    /// </summary>
    static readonly Dictionary<(float Size, int Step), TextStyle> styles = [];

    /// <summary>
    /// Half a brick, (0.30, 0.225): its corners lie at plus or minus these values, as its origin is
    /// its centre.
    /// </summary>
    static readonly Vector2 half = new(BrickWidth / 2, BrickHeight / 2);

    /// <summary>
    /// Only stores functions. Covers are made inside the lambdas, so that each call yields new
    /// ones; made outside, one cover would be shared by several blocks.
    /// </summary>
    public static void Register()
    {
        // Without a TextLife, Build leaves out the number; with an empty array, ShowDamageEffect
        // returns at once.
        Add("EmptyBlock", () => new EmptyBlock { TextLife = null, DamagePictures = [] });
        Add("BoxBlock", () => new BoxBlock());
        AddCorner("LDBlock", "ld", new(-half.X, half.Y), -half, new(half.X, -half.Y));
        AddCorner("LUBlock", "lu", new(-half.X, half.Y), -half, half);
        AddCorner("RDBlock", "rd", -half, new(half.X, -half.Y), half);
        AddCorner("RUBlock", "ru", new(half.X, -half.Y), half, new(-half.X, half.Y));
        Templates.Add("RotBlock", RotBlock);
        Add("FixedBlock", () => new FixedBlock { Cover = Cover("obj_nail") });
        Add("InfinityFixedBlock", () => new InfinityFixedBlock { TextLife = null, DamagePictures = [] });
        Add("ChangeBlock", () => new ChangeBlock { Cover = Shutter() });
        Add("FixedChangeBlock", () => new FixedChangeBlock { Cover = Shutter("obj_nail") });
        Add("CoinAddBlock", () => new CoinAddBlock { Cover = Glints() });
        Add("BombBlock", () => new BombBlock { Cover = Glints() });
        Add("RandomBombBlock", () => new RandomBombBlock { Cover = Firecracker() });
        Add("KeyBlock", () => new KeyBlock());
        Add("ChainBlock", () => new ChainBlock { Cover = Chain() });
        Templates.Add("AllBlock", AllBlock);
        Templates.Add("TxTBlock", TxTBlock);
        Add("GhostBlock", () => new GhostBlock { Cover = Cover("brick_ghost_on") });
        Add("LockBlock", () => new LockBlock { Cover = Cover("brick_lock") });
        Add("LockDropBlock", () => new LockDropBlock { Cover = Cover("brick_land_0") });
        Add("MoveUpBlock", () => new MoveUpBlock());
        Add("BallAddBlock", () => new BallAddBlock());
        Add("BallCopyBlock", () => new BallCopyBlock());
        Add("BoosterBlock", () => new BoosterBlock());
        Add("RowHitBlock", () => new RowHitBlock());
        Add("ColumnHitBlock", () => new ColumnHitBlock());
        Add("PortalBlock", () => new PortalBlock());
    }

    /// <summary>
    /// The right angle lies in the corner that the name tells: "ld" has (-0.30, 0.225), (-0.30,
    /// -0.225) and (0.30, -0.225), so it's at the lower left. The corners run counter-clockwise.
    /// </summary>
    static void AddCorner(string name, string side, params Vector2[] corners) =>
        Add(name, () => new CornerBlock { Side = side, Collider = new(corners) });

    /// A triangle that may turn.
    static SceneObject RotBlock()
    {
        var made = Build("RotBlock", new CornerBlock { Side = "tri", Collider = Collider.Round(3, 0.28f) });
        // Must follow Build, which gives the object the size of a rectangular brick.
        made.Size = Sprites.Find("obj_brick_1_tri")!.InUnits(Board.TokenPixels);
        return made;
    }

    /// Three by three cells, of which the lower left one is its place.
    static SceneObject AllBlock()
    {
        var size = Sprites.Find("brick_allbomb")!.InUnits(Board.TokenPixels);
        // The way from the centre of the lower left cell to that of the upper right one. Half of
        // it leads to the middle cell, the collider's centre.
        var cells = 2 * new Vector2(Board.CellWidth, Board.CellHeight);
        var made = Build("AllBlock", new AllBlock { Collider = Collider.Box(size.X, size.Y, cells / 2) });
        made.Size = size;
        // The pivot is a fraction of the size, counted from the lower left. This one puts the
        // origin in the centre of the lower left cell: a picture of exactly three cells would get
        // 0.5 - 1/3 = 1/6.
        made.Pivot = new Vector2(0.5f) - cells / 2 / size;
        return made;
    }

    static SceneObject Glints() => new("cover", BrickWidth, BrickHeight) { new Glint() };

    /// Long numbers lie over it.
    static SceneObject Chain()
    {
        var chain = Cover("brick_chain_plain");
        chain.Order = -1;
        return chain;
    }

    /// Hangs from the upper edge and rolls up there; bolts hold it.
    static SceneObject Shutter(params string[] bolts)
    {
        var shutter = Cover("MetalSprite_8");
        // With the pivot on the upper edge, a change of height leaves that edge in place. The
        // bolts are a separate child, so they don't shrink with the shutter.
        shutter.Pivot = new(0.5f, 1);
        shutter.Position = new(0, half.Y);
        return new("cover", BrickWidth, BrickHeight) { shutter, Cover(bolts) };
    }

    /// Two by two cells, of which the lower left one is its place. The bright brick lies on one of the dull ones.
    static SceneObject TxTBlock()
    {
        var cell = new Vector2(Board.CellWidth, Board.CellHeight);
        // Two bricks whose centres are one cell apart, with half a brick beyond each centre.
        var size = cell + 2 * half;
        var bricks = new SceneObject("bricks");
        // The bricks are the block's cover, so SetVisible hides the dull ones too.
        var block = new TxTBlock { Cover = bricks, Collider = Collider.Box(size.X, size.Y, cell / 2) };
        for (int i = 0; i < 4; i++)
        {
            var dull = Cover("obj_brick_disable");
            // The namespace is needed because the method TxTBlock hides the type's name here.
            dull.Position = Zephra.TxTBlock.PlaceOf(i);
            bricks.Add(dull);
        }
        // Holds the block's own picture and flashes, which Build would put on the root instead.
        bricks.Add(Brick("bright", block));
        var plate = Cover("brick_text_plate");
        plate.Scale = new(0.8f);
        bricks.Add(plate);
        var made = new SceneObject("TxTBlock", size.X, size.Y) { bricks, NumberOf(block), block.Collider, block.Motion, block };
        made.Pivot = new Vector2(0.5f) - cell / 2 / size;
        return made;
    }

    static SceneObject Firecracker()
    {
        var rocket = new SceneObject("firecracker", 0.23f, 0.32f) { new Picture("brick_firecracker") { TakesPointer = false } };
        rocket.Position = new(-0.16f, 0.02f);
        rocket.Rotation = -24;
        return new("cover", BrickWidth, BrickHeight) { rocket };
    }

    static void Add(string name, Func<CBlock> make) => Templates.Add(name, () => Build(name, make()));

    /// <summary>
    /// The cover comes after the number, so a cover that must lie below it needs a lower Order, as
    /// in Chain.
    /// </summary>
    static SceneObject Build(string name, CBlock block)
    {
        var made = Brick(name, block);
        if (block.TextLife != null) made.Add(NumberOf(block));
        if (block.Cover != null) made.Add(block.Cover);
        made.Add(block.Collider);
        made.Add(block.Motion);
        made.Add(block);
        return made;
    }

    static SceneObject Brick(string name, CBlock block)
    {
        var made = new SceneObject(name, BrickWidth, BrickHeight) { block.Picture };
        foreach (var picture in block.DamagePictures) made.Add(picture);
        return made;
    }

    /// <summary>
    /// The label is laid out in canvas units, and the scale turns them into world units. SizeNumber
    /// later sets this scale again, smaller for numbers above 99.
    /// </summary>
    static SceneObject NumberOf(CBlock block)
    {
        var life = new SceneObject("life", 60, 45) { block.TextLife! };
        life.Scale = new(1 / Canvas.PerUnit);
        return life;
    }

    // ---- The parts ----

    public static Collider Brick() => Collider.Box(BrickWidth, BrickHeight);

    public static Label Number() => new("", Style(27, 1));

    /// <summary>
    /// The order matters: ShowDamageEffect takes the first, or the second while a booster is in
    /// use, and ShowFireCrackerDamage takes the third.
    /// </summary>
    public static Picture[] Damage() =>
        [Flash(new(0x96FFFFFF)), Flash(new(0xD9FFE88A)), new("fx_crack") { TakesPointer = false, Enabled = false }];

    /// As bright as the brick's outline; it takes the brick's picture when it's shown.
    static Picture Flash(SKColor color) =>
        new((string?)null) { Blend = SpriteBlend.Flat, Color = color, TakesPointer = false, Enabled = false };

    /// Something of the size of a brick that lies on it.
    static SceneObject Cover(params string[] sprites)
    {
        var cover = new SceneObject("cover", BrickWidth, BrickHeight);
        foreach (string sprite in sprites) cover.Add(new Picture(sprite) { TakesPointer = false });
        return cover;
    }

    // ---- The number ----

    /// Its place and size on a brick sprite.
    public static void PlaceNumber(Label life, Vector3 place, int step)
    {
        // Sprite pixels count downwards and world units upwards, hence the minus. An X of 34
        // pixels gives 34 * 0.60 / 68 = 0.30, half a brick.
        life.Owner.Offset = new Vector2(place.X, -place.Y) * SpriteScale / Canvas.PerUnit;
        life.Style = Style(place.Z, step);
    }

    /// <summary>
    /// The step must be from 0 to 6, or the lookup of the outline throws.
    /// </summary>
    static TextStyle Style(float size, int step)
    {
        if (styles.TryGetValue((size, step), out var known)) return known;
        return styles[(size, step)] = new(size * SpriteScale) { Outline = outlines[step] };
    }
}
