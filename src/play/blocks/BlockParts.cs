using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>Builds the parts of a block: the brick, the flashes of hits, the number, and the cover on the brick.</summary>
static class BlockParts
{
    /// <summary>The size of a brick in world units, as it's drawn and for collisions.</summary>
    public static readonly Vector2 Brick = new(0.60f, 0.45f);

    /// <summary>The size of a pixel of the brick sprites, in canvas units.</summary>
    public static readonly float SpriteScale = Brick.X * Canvas.PerUnit / 68;

    /// <summary>
    /// The outline colours of the number on a brick. The first is for bricks that always have the same colour, the others are for the six
    /// colours that show a block's life.
    /// </summary>
    static readonly SKColor[] outlines =
        [new(0xFF120C33), new(0xFFA45C00), new(0xFF04573A), new(0xFF0C3D94), new(0xFF2F0A73), new(0xFF861448), new(0xFF6E0A04)];

    static readonly Dictionary<(float Size, int Step), TextStyle> styles = [];

    public static SceneObject OfBrickSize(string name, params Component[] parts)
    {
        var made = new SceneObject(name, Brick.X, Brick.Y);
        foreach (var part in parts) made.Add(part);
        return made;
    }

    /// <summary>Builds an object that lies on a brick, and shows these sprites in the brick's size.</summary>
    public static SceneObject Cover(params string[] sprites) =>
        OfBrickSize("cover", Array.ConvertAll(sprites, sprite => new Picture(sprite) { TakesPointer = false }));

    public static SceneObject Glints() => OfBrickSize("cover", new Glint());

    public static Picture[] Damage() =>
        [Flash(new(0x96FFFFFF)), Flash(new(0xD9FFE88A)), new("fx_crack") { TakesPointer = false, Enabled = false }];

    /// <summary>Builds a flash in this colour. Its shape is taken from the brick's sprite when it's shown.</summary>
    static Picture Flash(SKColor color) =>
        new((string?)null) { Blend = SpriteBlend.Flat, Color = color, TakesPointer = false, Enabled = false };

    // ---- The number ----

    public static Label Number() => new("", Style(27, 1));

    public static SceneObject Around(Label number)
    {
        var life = new SceneObject("life", 60, 45) { number };
        life.Scale = new(1 / Canvas.PerUnit);
        return life;
    }

    /// <summary>
    /// Moves the number to its position on a brick, and sets its size. `place` contains both, in pixels of the brick's sprite.
    /// </summary>
    public static void PlaceNumber(Label life, Vector3 place, int step)
    {
        life.Owner.Offset = new Vector2(place.X, -place.Y) * SpriteScale / Canvas.PerUnit;
        life.Style = Style(place.Z, step);
    }

    public static TextStyle Style(float size, int step)
    {
        if (styles.TryGetValue((size, step), out var known)) return known;
        return styles[(size, step)] = new(size * SpriteScale) { Outline = outlines[step] };
    }
}
