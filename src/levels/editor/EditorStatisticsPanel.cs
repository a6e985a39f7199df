/*
 * Builds a panel with a summary of total and average life, then one row for each block family and
 * a last one for sliding blocks. The constructor leaves the texts empty; `Refresh` counts the
 * board's current tiles and fills them in, so it has to be called after each change that should
 * show. Rows and counts are matched by index alone.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>Shows how many blocks of each kind the level has, with all unsaved changes.</summary>
public sealed class EditorStatisticsPanel
{
    const float RowHeight = 24.2f, MaxBarLength = 90;

    /// <summary>The number of the colour in which the blocks are shown.</summary>
    const int Step = 3;

    readonly Label avgBlock;
    readonly (Label Text, SceneObject Bar, Fade Icon)[] rows;

    public EditorStatisticsPanel(SceneObject on, float x)
    {
        var panel = on.EditPanel("STATISTICS", x, 74, 288, 560);
        avgBlock = panel.Plate("average", 16, 32, 256, 62, PadLook.Hollow, PadLook.Hollow, 10).PadText("", 16, 2, 230, 58, 19, lines: 2);
        rows = [.. LevelStatistics.Families.Select((family, i) => Row(panel, i, family.Types[0])),
            Row(panel, LevelStatistics.Families.Length, null)];
    }

    /// <summary>
    /// Builds a row without its numbers. A null type marks the row for sliding blocks, which gets
    /// an arrow picture instead of a block.
    /// </summary>
    static (Label, SceneObject, Fade) Row(SceneObject panel, int place, TileType? type)
    {
        float y = 104 + place * RowHeight;
        var icon = panel.Put(new("icon"), 16, y, 40, RowHeight);
        if (type == null) icon.Picture("ic_slide", 6, 0, 24, 24);
        else icon.Add(new Miniature(type.Value.Kind));
        var bar = panel.Put(new("bar") { new Plate(PadLook.ChosenFace, PadLook.ChosenFace, 3) }, 0, y + 9, 0, 6);
        return (panel.Words("", 60, y + 1, 160, 15.5f), bar, icon.Add(new Fade()));
    }

    public void Refresh(EditorManager board)
    {
        TileData[] tiles = [.. board.Tiles.Select(tile => tile.Data)];
        var (total, life) = LevelStatistics.GetLife(tiles);
        avgBlock.Text = $"total:{total}\nlife avg:{life}";
        // Must keep the order in which the constructor made the rows, with the sliding blocks
        // last.
        int[] counts =
            [.. LevelStatistics.Families.Select(family => LevelStatistics.Count(tiles, family.Types)), LevelStatistics.CountSliding(tiles)];
        for (int i = 0; i < rows.Length; i++)
        {
            var (text, bar, icon) = rows[i];
            text.Text = $"{(i < LevelStatistics.Families.Length ? LevelStatistics.Families[i].Name : "move")}:{counts[i]}";
            text.Color = counts[i] > 0 ? SKColors.White : EditorLook.Head;
            icon.Alpha = counts[i] > 0 ? 1 : 0.4f;
            // Bars are relative to the largest count: 20 of at most 40 gives 45, while 1 of 40 is
            // raised from 2.25 to 4 to stay visible. The inner `Max` avoids a division by zero on
            // an empty board.
            float length = Math.Max(4, MaxBarLength * counts[i] / Math.Max(1, counts.Max()));
            bar.Active = counts[i] > 0;
            // Bars end at x = 272 and grow to the left. The 113 is the 104 + 9 from `Row`, so both
            // must change together.
            bar.Parent!.Put(bar, 272 - length, 113 + i * RowHeight, length, 6);
        }
    }

    sealed class Miniature(BlockKind kind) : Drawable
    {
        /// <summary>
        /// Larger blocks are shrunk to fit the row: a span of 2 divides the scale by 1.6, a span of
        /// 1 leaves it at 0.406.
        /// </summary>
        protected override void Draw(SKCanvas canvas, SKRect box) =>
            PreviewBlock.Draw(canvas, kind, Step, new(box.MidX - 2, box.MidY), 0.406f / MathF.Max(1, kind.Span * 0.8f));
    }
}
