using System.Numerics;

namespace Zephra;

/// <summary>
/// A pager: pages in a row, of which one always comes to rest in the middle. A slow drag leads to the nearest page, a flick to the next or
/// previous one.
/// </summary>
public sealed class HorizontalScrollRectSnap : ScrollView
{
    public enum ITEM_INDICATOR_ALIGN { DISABLE, TOP, BOTTOM }

    readonly Row row = new() { FitWidth = true }, icons = new(10) { FitWidth = true, FitHeight = true };
    readonly SceneObject indicator = new("Indicator");
    SceneObject[] items = [];
    int lastIndex;
    double draggedSince;
    float wheeled;

    public HorizontalScrollRectSnap(SceneObject content) : base(content)
    {
        Horizontal = true;
        Vertical = false;
        Inertia = false;
        content.Pivot = new(0, 0.5f);
        content.Anchors = Anchors.At(0, 0.5f);
        content.Add(row);
        indicator.Add(icons);
    }

    /// <summary>
    /// Whether the gap between two pages is as wide as the space beside the first one, so that only one page is visible at a time.
    /// </summary>
    public bool UseScreenSpacing { get; set; }

    /// <summary>Whether a flick leads to the next or previous page, wherever it ends.</summary>
    public bool UseSwipeBySpeed { get; set; } = true;

    /// <summary>The longest time that a flick can take, in seconds.</summary>
    public double SwipeThresholdTime { get; set; } = 0.2;

    /// <summary>The lowest speed of a flick, in view widths per second.</summary>
    public float SwipeSensitivity { get; set; } = 0.3f;

    /// <summary>The edge of the view that has an icon for each page.</summary>
    public ITEM_INDICATOR_ALIGN ItemIndicatorAlign { get; init; }
    public string? ActiveIcon { get; init; }
    public string? DeactiveIcon { get; init; }

    /// <summary>The gap between two icons, in canvas units.</summary>
    public float IndicatorInterval { get => icons.Spacing.X; set => icons.Spacing = new(value); }

    /// <summary>How far the icons are moved beyond the edge, in canvas units.</summary>
    public float IndicatorOffset { get; set; }

    /// <summary>Raised when another page begins to move to the middle.</summary>
    public event Action<int, SceneObject>? OnChangeItem;

    /// <summary>Raised for every page when the pages are updated.</summary>
    public event Action<int, SceneObject>? OnUpdateItem;

    protected override void OnFirstFrame() => Refresh();

    /// <summary>Updates the pager. Must be called after pages were added or removed.</summary>
    public void Refresh()
    {
        items = [.. Content.Children.Where(item => item.Active)];
        for (int i = 0; i < items.Length; i++) OnUpdateItem.Call(i, items[i]);
        if (items.Length > 0) row.Padding = new((Window.Width - items[0].Width) / 2, 0, (Window.Width - items[^1].Width) / 2, 0);
        row.Spacing = new(UseScreenSpacing ? row.Padding.Left : 0);
        row.ArrangeNow();
        int index = Math.Clamp(lastIndex, 0, Math.Max(0, items.Length - 1));
        if (index == lastIndex) ShowIndicator();
        else Turn(index);
    }

    public void Prev(bool immediately = false) => Move(lastIndex - 1, immediately);
    public void Next(bool immediately = false) => Move(lastIndex + 1, immediately);

    /// <summary>Scrolls to a page, or to the first or last one if there's none with this index.</summary>
    public void Move(int index, bool immediately = false)
    {
        if (items.Length == 0) return;
        index = Math.Clamp(index, 0, items.Length - 1);
        var place = new Vector2(PlaceFor(items[index]), Content.Y);
        if (immediately) Content.Position = place;
        else GlideTo(place);
        if (index != lastIndex) Turn(index);
    }

    void Turn(int index)
    {
        lastIndex = index;
        ShowIndicator();
        if (index < items.Length) OnChangeItem.Call(index, items[index]);
    }

    /// <summary>Returns the position of the content at which an item is in the middle.</summary>
    float PlaceFor(SceneObject item) => Window.Corner.X + (Window.Width - item.Width) / 2 - item.X - item.Corner.X;

    /// <summary>Does nothing: pressing the pager doesn't stop a page that is moving to the middle.</summary>
    public override void OnDragReady(Touch touch) { }

    /// <summary>Measures the duration of a flick from the first movement: the finger may have rested on the page before.</summary>
    public override void OnDragStart(Touch touch)
    {
        base.OnDragStart(touch);
        draggedSince = Clock.SinceStart;
    }

    public override void OnDragEnd(Touch touch)
    {
        base.OnDragEnd(touch);
        if (items.Length == 0) return;
        double time = Clock.SinceStart - draggedSince;
        float way = Owner.FromWorld(touch.Position).X - Owner.FromWorld(touch.PressedAt).X;
        if (!UseSwipeBySpeed || time > SwipeThresholdTime || Math.Abs(way) < Window.Width * SwipeSensitivity * time)
            Move(Array.IndexOf(items, items.MinBy(item => Math.Abs(PlaceFor(item) - Content.X))));
        else if (way > 0) Prev();
        else Next();
    }

    /// <summary>Turns the page with the wheel. A touchpad sends many small steps, which are added up.</summary>
    public override void OnWheel(Vector2 steps)
    {
        wheeled += steps.X + steps.Y;
        if (Math.Abs(wheeled) < 1) return;
        Move(lastIndex - Math.Sign(wheeled));
        wheeled = 0;
    }

    void ShowIndicator()
    {
        if (ItemIndicatorAlign == ITEM_INDICATOR_ALIGN.DISABLE) return;
        if (indicator.Parent == null) Owner.Add(indicator);
        indicator.Anchors = ItemIndicatorAlign == ITEM_INDICATOR_ALIGN.TOP ? Anchors.TopCenter : Anchors.BottomCenter;
        indicator.Pivot = indicator.Anchors.Min; // keeps the indicator inside the edge
        indicator.Offset = new(0, ItemIndicatorAlign == ITEM_INDICATOR_ALIGN.TOP ? IndicatorOffset : -IndicatorOffset);
        while (indicator.Children.Count < items.Length) indicator.Add(new SceneObject("Icon") { new Picture(DeactiveIcon) });
        for (int i = 0; i < indicator.Children.Count; i++)
        {
            var icon = indicator.Children[i];
            icon.Active = i < items.Length;
            icon.Get<Picture>()!.Name = i == lastIndex ? ActiveIcon : DeactiveIcon;
            icon.Get<Picture>()!.FitSize();
        }
    }
}
