using System.Drawing;
using System.Numerics;

namespace Zephra;

/// <summary>
/// A list, long or short, of which only the cells in view exist. The screen that owns it supplies them and takes them back. They stand in
/// groups, one behind the other along the list: rows of a vertical list, columns of a horizontal one.
/// </summary>
public class TableView(SceneObject content) : ScrollView(content)
{
    public enum ItemAlign { LeftOrTop, RightOrBottom }

    /// <summary>Start is the distance from the end of the content that holds cell 0.</summary>
    readonly record struct CellGroup(int StartIdx, int EndIdx, float Start, Vector2 Size);

    readonly List<CellGroup> groups = [];
    SceneObject?[] cells = [];
    int firstShown, lastShown = -1;
    Tween? focus;

    // ---- What the owner answers ----

    public event Func<int>? OnGetTotalCellItemCount;
    public event Func<int, Vector2>? OnGetCellItemSize;

    /// <summary>The object for a cell that comes into view, put under the content; null leaves its place free.</summary>
    public event Func<int, SceneObject?>? OnGetCellItem;
    public event Action<SceneObject>? OnReleaseCellItem;

    /// <summary>Hears where the content has got to.</summary>
    public event Action<Vector2>? OnScrolling;

    // ---- Directions ----

    /// <summary>Which end of the content holds cell 0.</summary>
    public ItemAlign Align { get; init; }

    /// <summary>Between cells of a group and between groups.</summary>
    public Vector2 Spacing { get; init; }

    /// <summary>The coordinate along the list and the one across it. With an index, the methods here couldn't be compiled ahead.</summary>
    float Along(Vector2 v) => Horizontal ? v.X : v.Y;
    float Across(Vector2 v) => Horizontal ? v.Y : v.X;

    /// <summary>Whether the coordinate along the list grows or falls from cell to cell.</summary>
    int Way => Horizontal == (Align == ItemAlign.LeftOrTop) ? 1 : -1;

    Vector2 Place(float along, float across) => Horizontal ? new(along, across) : new(across, along);

    // ---- Cells ----

    /// <summary>Asks for everything anew and stays where it is, unless told to bring a cell into view.</summary>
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

    /// <summary>Returns the size of all.</summary>
    Vector2 FormGroups(int count)
    {
        cells = new SceneObject?[count];
        var all = Vector2.Zero;
        for (int i = 0; i < count; i++)
        {
            var size = OnGetCellItemSize?.Invoke(i) ?? default;
            if (i > 0 && groups[^1] is var last && Across(last.Size) + Across(size) + Across(Spacing) <= Across(Owner.Size))
            {
                size = Place(Math.Max(Along(last.Size), Along(size)), Across(last.Size) + Across(size) + Across(Spacing));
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
        (firstShown, lastShown) = (0, -1);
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

    /// <summary>The object of a cell, if it's in view.</summary>
    public SceneObject? GetListItem(int index) => index >= 0 && index < cells.Length ? cells[index] : null;

    /// <summary>The box of a cell's group, from its corner at the start end, seen from the content's pivot.</summary>
    public RectangleF GetGroupRect(int index)
    {
        if (groups.Count == 0) return default;
        var group = groups[GroupOf(index)];
        return new(new PointF(Place(Way * group.Start, 0)), new SizeF(group.Size));
    }

    /// <summary>Cells that there aren't count as the last.</summary>
    int GroupOf(int index) => LastGroup(index, static group => group.StartIdx);

    /// <summary>The last group that isn't beyond a value, or the first one.</summary>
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

    /// <summary>From the start of the content to that of the view.</summary>
    float ScrolledBy => -Way * Along(Content.Offset);

    /// <summary>Brings a cell to a part of the view's length, 0 at its start and 1 at its end.</summary>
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
        firstShown = LastGroup(start, static group => group.Start);
        lastShown = LastGroup(end + Along(Spacing), static group => group.Start);
        for (int i = first; i <= last; i++)
            if (i < firstShown || i > lastShown) ReleaseGroup(groups[i]);
        for (int i = firstShown; i <= lastShown; i++)
            if (i < first || i > last) FillGroup(groups[i]);
    }

    /// <summary>How far the table reaches beyond a smaller viewport, at the start; cells are seen there, too.</summary>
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
