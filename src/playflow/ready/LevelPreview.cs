using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>A small picture of a level's board at its start. The player can scroll to rows that are still above the board.</summary>
public sealed class LevelPreview : Drawable
{
    const float Width = 367, Height = 315, Border = 4;

    /// <summary>The life that counts as the highest one for the colours of blocks in the rows above the board.</summary>
    const int HiddenMaxLife = 120;

    /// <summary>The size of a brick with the gap to the next one, in pixels of the brick sprites.</summary>
    static readonly Vector2 cell = new(70, 52);

    readonly SceneObject content = new("content", Width, Height);
    readonly ScrollView scroll;
    readonly List<(BlockKind Kind, int Step, Vector2 Middle)> blocks = [];
    float scale;

    /// <summary>Puts the preview on a card. The position is its upper left corner.</summary>
    public LevelPreview(SceneObject card, float x, float y)
    {
        card.Put(new("frame") { new DarkFrame() }, x - 9, y - 9, Width + 18, Height + 18);
        TakesPointer = false;
        content.Add(this);
        scroll = card.Put(new("preview") { new Clip(13), content }, x, y, Width, Height).Add(new ScrollView(content));
    }

    public void Show(LevelData level, GameMode mode)
    {
        blocks.Clear();
        var tiles = level.tiles;
        int first = tiles.FindIndex(IsSomething) / level.width, last = tiles.FindLastIndex(IsSomething) / level.width;
        int inView = level.visibleHeight * level.width, maxLife = TileData.HighestLife(tiles.Take(inView));
        for (int i = 0; i < tiles.Count; i++)
        {
            var type = tiles[i].type;
            // As on the board, a ruby block that has paid is a plain one.
            if (type == TileType.COINADD && (level.record.isClear || PaidCoinBlocks.Contains(i, mode, level.index))) type = TileType.NORMAL;
            if (BlockKinds.Find(type) is not { } kind) continue;
            var place = new Vector2(i % level.width - level.width / 2f, i / level.width - first) + new Vector2(kind.Span / 2f);
            blocks.Add((kind, GameManager.GetSpriteIndex((float)tiles[i].life / (i < inView ? maxLife : HiddenMaxLife)), place * cell));
        }
        var atStart = new Vector2(level.width, Math.Min(last + 1, level.visibleHeight) - first) * cell;
        scale = Math.Min((Width - Border) / atStart.X, (Height - Border) / atStart.Y);
        content.Height = (last + 1 - first) * cell.Y * scale + Border;
        scroll.Rate = default;
    }

    static bool IsSomething(TileData tile) => tile.type != TileType.NONE;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        foreach (var (kind, step, middle) in blocks)
            PreviewBlock.Draw(canvas, kind, step, new(box.MidX + middle.X * scale, box.Bottom - Border / 2 - middle.Y * scale), scale);
    }
}
