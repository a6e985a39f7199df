using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// A little picture of a level's board as it begins. Rows that wait above the view can be scrolled to.
public sealed class LevelPreview : Drawable
{
    const float Width = 367, Height = 315, Border = 4;

    /// What the rows above the view count as the largest life.
    const int HiddenMaxLife = 120;

    /// Of a brick with the gap to the next one.
    static readonly Vector2 cell = new(70, 52);

    readonly SceneObject content = new("content", Width, Height);
    readonly ScrollView scroll;
    readonly List<(Sprite Sprite, Vector2 Middle, float Turn)> pictures = [];
    float scale;

    /// Its upper left corner on a card.
    public LevelPreview(SceneObject card, float x, float y)
    {
        card.Put(new("frame") { new DarkFrame() }, x - 9, y - 9, Width + 18, Height + 18);
        TakesPointer = false;
        content.Add(this);
        scroll = card.Put(new("preview") { new Clip(13), content }, x, y, Width, Height).Add(new ScrollView(content));
    }

    public void Show(LevelData level)
    {
        pictures.Clear();
        var tiles = level.tiles;
        int first = tiles.FindIndex(IsSomething) / level.width, last = tiles.FindLastIndex(IsSomething) / level.width;
        int inView = level.visibleHeight * level.width, maxLife = tiles.Take(inView).Max(tile => tile.life);
        for (int i = 0; i < tiles.Count; i++)
        {
            string[] names = PreviewBlock.GetSprites(tiles[i], i < inView ? maxLife : HiddenMaxLife);
            // Large blocks reach to the right and up from their own cell.
            float span = tiles[i].type switch { TileType.TXT => 2, TileType.ALLBOMB => 3, _ => 1 };
            var place = new Vector2(i % level.width - level.width / 2f, i / level.width - first) + new Vector2(span / 2);
            foreach (string name in names)
                if (Sprites.Find(name) is { } sprite) pictures.Add((sprite, place * cell, name == "brick_firecracker" ? 60 : 0));
        }
        var atStart = new Vector2(level.width, Math.Min(last + 1, level.visibleHeight) - first) * cell;
        scale = Math.Min((Width - Border) / atStart.X, (Height - Border) / atStart.Y);
        content.Height = (last + 1 - first) * cell.Y * scale + Border;
        scroll.Rate = default;
    }

    static bool IsSomething(TileData tile) => tile.type != TileType.NONE;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        foreach (var (sprite, middle, turn) in pictures)
        {
            var half = sprite.Native * scale / 2;
            canvas.Save();
            canvas.Translate(box.MidX + middle.X * scale, box.Bottom - Border / 2 - middle.Y * scale);
            canvas.RotateDegrees(turn);
            sprite.Draw(canvas, new(-half.X, -half.Y, half.X, half.Y));
            canvas.Restore();
        }
    }
}
