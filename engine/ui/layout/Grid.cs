using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// Puts children into rows, from the upper left corner. A column is as wide as its widest child, a row as high as its highest one. Children
/// that are switched off take up no room. Children whose anchors stretch them with the box, such as backgrounds, are left out.
/// </summary>
public class Grid(int columns, float spacingX = 0, float spacingY = 0) : Layout
{
    readonly List<SceneObject> cells = [];
    readonly List<float> widths = [], heights = [];

    public int Columns { get; set => Set(ref field, Math.Max(1, value)); } = columns;

    /// <summary>The gaps between columns and between rows.</summary>
    public Vector2 Spacing { get; set => Set(ref field, value); } = new(spacingX, spacingY);

    public Margins Padding { get; set => Set(ref field, value); }

    /// <summary>
    /// The alignment of the whole grid in the box, and of each child in its cell: (0, 0) is the lower left corner, (1, 1) the upper right
    /// one.
    /// </summary>
    public Vector2 Align { get; set => Set(ref field, value); } = new(0.5f, 1);

    /// <summary>Whether the box becomes as wide as its children need.</summary>
    public bool FitWidth { get; set => Set(ref field, value); }
    public bool FitHeight { get; set => Set(ref field, value); }

    /// <summary>The smallest size of a box that gets the size of its children.</summary>
    public Vector2 MinSize { get; set => Set(ref field, value); }

    /// <summary>
    /// Whether children fill the width of their column. The columns then share the box's width equally, unless the box gets the size of its
    /// children.
    /// </summary>
    public bool FillWidth { get; set => Set(ref field, value); }
    public bool FillHeight { get; set => Set(ref field, value); }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Change();
    }

    private protected override void Place()
    {
        cells.Clear();
        foreach (var child in Owner.Children)
        {
            if (!child.Active || child.Anchors.Min != child.Anchors.Max) continue;
            cells.Add(child);
            ArrangeInside(child);
        }
        int columns = Math.Min(Columns, cells.Count);
        int rows = columns == 0 ? 0 : (cells.Count + columns - 1) / columns;
        var around = new Vector2(Padding.Width, Padding.Height);
        var room = Owner.Size - around;
        float width = Measure(0, widths, columns, FillWidth, FitWidth, room.X);
        float height = Measure(1, heights, rows, FillHeight, FitHeight, room.Y);
        Vector2 used = new(width, height);
        var fitted = Vector2.Max(used + around, MinSize);
        Owner.Size = new(FitWidth ? fitted.X : Owner.Width, FitHeight ? fitted.Y : Owner.Height);

        var spare = Owner.Size - around - used;
        var start = Owner.Corner + new Vector2(Padding.Left + spare.X * Align.X, Owner.Height - Padding.Top - spare.Y * (1 - Align.Y));
        var at = start;
        for (int i = 0; i < cells.Count; i++)
        {
            Vector2 cell = new(widths[i % columns], heights[i / columns]);
            var size = cells[i].Size;
            cells[i].Position = at - new Vector2(0, cell.Y) + (cell - size) * Align + size * cells[i].Pivot;
            at.X += cell.X + Spacing.X;
            if ((i + 1) % columns == 0) at = new(start.X, at.Y - cell.Y - Spacing.Y);
        }
    }

    /// <summary>
    /// Measures the columns (axis 0) or rows (axis 1), and stretches the children if they have to fill them. Returns the length of all
    /// columns or rows with the gaps between them.
    /// </summary>
    float Measure(int axis, List<float> lengths, int count, bool fill, bool fit, float room)
    {
        lengths.Clear();
        if (count == 0) return 0;
        float total = Spacing[axis] * (count - 1);
        float share = fill && !fit ? Math.Max(0, (room - total) / count) : 0;
        for (int i = 0; i < count; i++) lengths.Add(share);
        for (int i = 0; i < cells.Count && share == 0; i++)
        {
            int at = axis == 0 ? i % count : i / widths.Count;
            lengths[at] = Math.Max(lengths[at], cells[i].Size[axis]);
        }
        for (int i = 0; i < cells.Count && fill; i++)
        {
            var size = cells[i].Size;
            size[axis] = lengths[axis == 0 ? i % count : i / widths.Count];
            if (size == cells[i].Size) continue;
            cells[i].Size = size;
            ArrangeInside(cells[i]); // a wider text may need fewer lines
        }
        foreach (float length in lengths) total += length;
        return total;
    }
}
