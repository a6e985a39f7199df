using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// Builds the blocks: brick, flashes, number and shape.
static class BlockTemplates
{
    /// A brick as it's drawn and as balls meet it.
    public const float BrickWidth = 0.60f, BrickHeight = 0.45f;

    /// Canvas units of a pixel of the brick sprites.
    const float SpriteScale = BrickWidth * Canvas.PerUnit / 68;

    /// The numbers' outlines by colour step; the first for bricks of other colours.
    static readonly SKColor[] outlines =
        [new(0xFF120C33), new(0xFFA45C00), new(0xFF04573A), new(0xFF0C3D94), new(0xFF2F0A73), new(0xFF861448), new(0xFF6E0A04)];

    static readonly Dictionary<(float Size, int Step), TextStyle> styles = [];

    static readonly Vector2 half = new(BrickWidth / 2, BrickHeight / 2);

    public static void Register()
    {
        Add("BoxBlock", (picture, life, flashes) => new BoxBlock { Picture = picture, TextLife = life, Collider = Brick(), DamagePictures = flashes });
        AddCorner("LDBlock", "ld", new(-half.X, half.Y), -half, new(half.X, -half.Y));
        AddCorner("LUBlock", "lu", new(-half.X, half.Y), -half, half);
        AddCorner("RDBlock", "rd", -half, new(half.X, -half.Y), half);
        AddCorner("RUBlock", "ru", new(half.X, -half.Y), half, new(-half.X, half.Y));
        Templates.Add("EmptyBlock", () =>
        {
            var picture = new Picture((string?)null) { Enabled = false };
            return new("EmptyBlock") { picture, new EmptyBlock { Picture = picture, Collider = Brick() } };
        });
    }

    public static Collider Brick() => Collider.Box(BrickWidth, BrickHeight);

    static void AddCorner(string name, string side, params Vector2[] corners) =>
        Add(name, (picture, life, flashes) =>
            new CornerBlock { Side = side, Picture = picture, TextLife = life, Collider = new(corners), DamagePictures = flashes });

    /// A block with a brick, flashes and a number, as most kinds have them.
    public static void Add(string name, Func<Picture, Label, Picture[], CBlock> make, params SceneObject[] extras) => Templates.Add(name, () =>
    {
        var picture = new Picture("obj_brick_1") { TakesPointer = false };
        var life = new Label("", Style(27, 1));
        Picture[] flashes = [Flash(), Flash(), Flash()];
        var block = make(picture, life, flashes);
        var made = new SceneObject(name, BrickWidth, BrickHeight) { picture };
        foreach (var flash in flashes) made.Add(flash);
        foreach (var extra in extras) made.Add(extra);
        made.Add(new SceneObject("life", 60, 45) { Scale = new(1 / Canvas.PerUnit) }.With(life));
        made.Add(block.Collider);
        made.Add(block);
        return made;
    });

    static Picture Flash() => new("obj_brick_1") { Blend = SpriteBlend.Flat, Color = SKColors.White.WithAlpha(150), TakesPointer = false, Enabled = false };

    static SceneObject With(this SceneObject o, Component component)
    {
        o.Add(component);
        return o;
    }

    /// The number's place and size on a brick sprite.
    public static void PlaceNumber(Label life, Vector3 place, int step)
    {
        life.Owner.Position = new Vector2(place.X, -place.Y) * SpriteScale / Canvas.PerUnit;
        life.Style = Style(place.Z, step);
    }

    static TextStyle Style(float size, int step)
    {
        if (styles.TryGetValue((size, step), out var known)) return known;
        return styles[(size, step)] = new(size * SpriteScale) { Outline = outlines[step] };
    }
}
