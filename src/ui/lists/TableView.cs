using System.Drawing;
using System.Numerics;

namespace Zephra;

/// <summary>
/// A list of any length, in which only the visible cells have objects. The screen that owns the list supplies these objects and takes them
/// back. Cells form groups, one after the other along the list: rows in a vertical list, columns in a horizontal one.
/// </summary>
public class TableView(SceneObject content) : ScrollView(content)
{
    public enum ItemAlign { LeftOrTop, RightOrBottom }

    /// <summary>A row or column of cells. `Start` is its distance from the start of the list, in canvas units.</summary>
    readonly record struct CellGroup(int StartIdx, int EndIdx, float Start, Vector2 Size);

    readonly List<CellGroup> groups = [];
    SceneObject?[] cells = [];
    int firstShown, lastShown = -1;
    Tween? focus;

    // ---- Events through which the owner supplies the cells ----

    public event Func<int>? OnGetTotalCellItemCount;
    public event Func<int, Vector2>? OnGetCellItemSize;

    /// <summary>
    /// Returns the object for a cell that comes into view, as a child of the content. For a cell that stays empty, it returns null.
    /// </summary>
    public event Func<int, SceneObject?>? OnGetCellItem;
    public event Action<SceneObject>? OnReleaseCellItem;

    /// <summary>Raised with the content's offset after each movement.</summary>
    public event Action<Vector2>? OnScrolling;

    // ---- Directions ----

    /// <summary>The end of the content at which cell 0 is.</summary>
    public ItemAlign Align { get; init; }

    /// <summary>The gaps between the cells of a group and between groups.</summary>
    public Vector2 Spacing { get; init; }

    /// <summary>
    /// These two methods return a vector's coordinate along the list and across it. They don't use Vector2's indexer: otherwise the methods
    /// that call them couldn't be compiled ahead of time.
    /// </summary>
    float Along(Vector2 v) => Horizontal ? v.X : v.Y;
    float Across(Vector2 v) => Horizontal ? v.Y : v.X;

    /// <summary>1 if the coordinate along the list grows from cell to cell, -1 if it decreases.</summary>
    int Way => Horizontal == (Align == ItemAlign.LeftOrTop) ? 1 : -1;

    Vector2 Place(float along, float across) => Horizontal ? new(along, across) : new(across, along);

    // ---- Cells ----

    /// <summary>
    /// Builds all cells anew. With `resetPos`, the list scrolls to a cell. Otherwise it stays where it is, unless it has become too short.
    /// </summary>
    public void RefreshAll(bool resetPos = false, int focusIdx = 0, float focusPosRate = 0, float focusDuration = 0)
    {
        ClearAllCells();
        var start = Content.Pivot = Place(Way > 0 ? 0 : 1, 0.5f);
        Content.Anchors = Anchors.At(start.X, start.Y);
        Content.Size = FormGroups(OnGetTotalCellItemCount?.Invoke() ?? 0);
        if (resetPos) FocusItem(focusIdx, focusPosRate, focusDuration);
        else if (ScrolledBy > Along(Content.Size)) FocusItem(cells.Length, 1, 0); // the list has become shorter
        ShowGroupsInView();
    }

    /// <summary>Sorts all cells into groups. Returns the size of the content.</summary>
    Vector2 FormGroups(int count)
    {
        cells = new SceneObject?[count];
        var all = Vector2.Zero;
        for (int i = 0; i < count; i++)
        {
            var size = OnGetCellItemSize?.Invoke(i) ?? default;
            var last = i > 0 ? groups[^1] : default;
            float across = Across(last.Size) + Across(size) + Across(Spacing);
            if (i > 0 && across <= Across(Owner.Size))
            {
                size = Place(Math.Max(Along(last.Size), Along(size)), across);
                groups[^1] = last with { EndIdx = i, Size = size };
            }
            else groups.Add(new(i, i, i > 0 ? Along(all) + Along(Spacing) : 0, size));
            all = Place(groups[^1].Start + Along(size), Math.Max(Across(all), Across(size)));
        }
        return all;
    }

    public void ClearAllCells()
    {
        for (int i = firstShown; i <= lastShown; i++) ReleaseGroup(groups[i]);
        firstShown = 0;
        lastShown = -1;
        groups.Clear();
    }

    void FillGroup(CellGroup group)
    {
        float side = Horizontal ? 1 : 0; // the first cell of a group is at the top or at the left
        var corner = Place(Way > 0 ? 0 : 1, side);
        float along = Way * (group.Start + Along(group.Size) / 2), across = 0;
        for (int i = group.StartIdx; i <= group.EndIdx; i++)
        {
            if (OnGetCellItem?.Invoke(i) is not { } cell) continue;
            cells[i] = cell;
            cell.Anchors = Anchors.At(corner.X, corner.Y);
            cell.Pivot = Place(0.5f, side);
            cell.Offset = Place(along, Horizontal ? -across : across);
            across += Across(cell.Size) + Across(Spacing);
        }
    }

    void ReleaseGroup(CellGroup group)
    {
        for (int i = group.StartIdx; i <= group.EndIdx; i++)
        {
            if (cells[i] is not { } cell) continue;
            cells[i] = null;
            if (OnReleaseCellItem is { } release) release(cell);
            else cell.Destroy();
        }
    }

    /// <summary>Returns the object of a cell, or null if the cell isn't in view.</summary>
    public SceneObject? GetListItem(int index) => index >= 0 && index < cells.Length ? cells[index] : null;

    /// <summary>
    /// Returns the size and the start of the group that a cell is in. The start is relative to the content's pivot; its coordinate across
    /// the list is 0.
    /// </summary>
    public RectangleF GetGroupRect(int index)
    {
        if (groups.Count == 0) return default;
        var group = groups[GroupOf(index)];
        return new(new PointF(Place(Way * group.Start, 0)), new SizeF(group.Size));
    }

    /// <summary>Returns the index of the group that a cell is in. An index beyond the last cell stands for the last cell.</summary>
    int GroupOf(int index) => LastGroup(index, group => group.StartIdx);

    /// <summary>
    /// Returns the index of the last group whose value is at most the given one, or 0 if there's none. The values must be in ascending
    /// order.
    /// </summary>
    int LastGroup(float value, Func<CellGroup, float> valueOf)
    {
        int low = 0, high = groups.Count - 1;
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            if (valueOf(groups[middle]) <= value) low = middle;
            else high = middle - 1;
        }
        return low;
    }

    // ---- Scrolling ----

    /// <summary>How far the list is scrolled from its start.</summary>
    float ScrolledBy => -Way * Along(Content.Offset);

    /// <summary>Scrolls a cell to a position in the view: 0 is the view's start, 1 its end. The duration is in seconds.</summary>
    public void FocusItem(int index, float posRate, float duration)
    {
        if (groups.Count == 0) return;
        var group = groups[GroupOf(index)];
        float view = Along(Window.Size);
        float wanted = group.Start - Math.Clamp(posRate, 0, 1) * (view - Along(group.Size));
        var place = Place(-Way * Math.Clamp(wanted, 0, Math.Max(0, Along(Content.Size) - view)), 0);
        focus?.Kill();
        Stop();
        if (duration > 0)
        {
            focus = Content.OffsetTo(place, duration).Ease(Ease.InOutSine);
            return;
        }
        Content.Offset = place;
        ShowGroupsInView();
    }

    public override void OnDragReady(Touch touch)
    {
        focus?.Kill();
        base.OnDragReady(touch);
    }

    public override void OnWheel(Vector2 steps)
    {
        focus?.Kill();
        base.OnWheel(steps);
    }

    void ShowGroupsInView()
    {
        if (groups.Count == 0) return;
        float start = ScrolledBy - StartMargin, end = start + Along(Owner.Size);
        var (first, last) = (firstShown, lastShown);
        firstShown = LastGroup(start, group => group.Start);
        lastShown = LastGroup(end + Along(Spacing), group => group.Start);
        for (int i = first; i <= last; i++)
            if (i < firstShown || i > lastShown) ReleaseGroup(groups[i]);
        for (int i = firstShown; i <= lastShown; i++)
            if (i < first || i > last) FillGroup(groups[i]);
    }

    /// <summary>How far the table begins before its viewport, in canvas units. Cells are shown in this part, too.</summary>
    float StartMargin
    {
        get
        {
            if (Viewport is not { } view) return 0;
            float low = Along(view.Position + view.Corner - Owner.Corner);
            return Way > 0 ? low : Along(Owner.Size) - Along(view.Size) - low;
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Scrolled += _ =>
        {
            ShowGroupsInView();
            OnScrolling.Call(Content.Offset);
        };
    }
}
