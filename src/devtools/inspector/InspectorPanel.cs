namespace Zephra;

/// <summary>
/// A panel that slides in from the window's edge and shows what a developer inspects, drawn anew in every frame. The game goes on beside
/// it. Its inner edge can be dragged.
/// </summary>
public sealed class InspectorPanel : Component, ILateFrame
{
    const int CanvasOrder = 30_400;
    const float HeadHeight = 56, Margin = 20, GripWidth = 14, SlideSeconds = 0.2f, UsualWidth = 350, MinWidth = 240;

    static readonly Kept<float> keptWidth = new("Inspector.width", UsualWidth) { StaysHere = true };
    static readonly Kept<bool> isLeft = new("Inspector.isLeft") { StaysHere = true };

    static InspectorPanel? open;

    readonly SceneObject screen = Canvas.Screen(nameof(InspectorPanel), CanvasOrder, PadLook.Width), panel = new("panel"), column, grip;
    readonly InspectorLayout layout;
    readonly Action<InspectorLayout> draw;

    /// <summary>How far the panel has slid in: 0 is out of sight, 1 is fully open.</summary>
    float slid;

    float width = Math.Max(MinWidth, keptWidth.Value);

    InspectorPanel(Action<InspectorLayout> draw)
    {
        this.draw = draw;
        screen.Put(panel, PadLook.Width, 0, width, PadLook.Height);
        panel.Add(new Plate(PadLook.Hollow.WithAlpha(235), PadLook.Edge, 0));
        panel.PadGlyph("ic_slide", Margin, 10, 40, 40, () => isLeft.Value = !isLeft.Value);
        panel.PadGlyph("ic_doc", Margin + 48, 10, 40, 40, () => CheatPadManager.OpenCheatPad(ConsoleLogCheatView.Title));
        var close = panel.PadGlyph("ic_close", 0, 10, 40, 40, Close).Owner;
        close.Anchors = Anchors.At(1, 1);
        close.Offset = new(-30, -30);
        var window = panel.Put(new("scroll") { new Clip(), new TouchArea() }, 0, 0, 0, 0);
        window.Anchors = Anchors.Fill;
        window.Offset = new(0, -HeadHeight / 2);
        window.Grow = new(0, -HeadHeight);
        column = window.Put(new("column"), 0, 0, 0, 0);
        column.Pivot = new(0.5f, 1);
        column.Anchors = Anchors.FillTop;
        column.Offset = default;
        column.Grow = new(-2 * Margin, 0);
        window.Add(new ScrollView(column));
        grip = panel.Put(new("grip") { new TouchArea(), new Grip(Pull) }, 0, 0, GripWidth, PadLook.Height);
        layout = new(column);
        screen.Add(this);
    }

    public static bool IsShowing => open is { IsDestroyed: false };

    /// <summary>Opens a panel for a developer, and closes the one that is open. Does nothing for other players.</summary>
    public static void Open(Action<InspectorLayout> draw)
    {
        if (!CheatManager.IsCheat) return;
        if (IsShowing) open!.Owner.Destroy();
        open = new(draw);
        World.Keep(open.Owner);
        open.Slide(1);
    }

    void Close() => Slide(0).Then(Owner.Destroy);

    Tween Slide(float to) => Tween.Number(slid, to, SlideSeconds, value => slid = value).On(this);

    public void OnLateFrame()
    {
        var area = View.Area;
        float edge = (isLeft.Value ? area.Left : area.Right) * PadLook.Width / Canvas.Width;
        float inwards = isLeft.Value ? 1 : -1;
        panel.Width = width;
        panel.Offset = panel.Offset with { X = edge + inwards * width * (slid - 0.5f) };
        grip.Anchors = Anchors.At(isLeft.Value ? 1 : 0, 0.5f);
        layout.Begin();
        draw(layout);
        layout.End();
    }

    /// <summary>Moves the panel's edge to the pointer.</summary>
    void Pull(Touch touch)
    {
        float outer = panel.Position.X + (isLeft.Value ? -width : width) / 2;
        width = Math.Clamp(Math.Abs(screen.FromWorld(touch.Position).X - outer), MinWidth, PadLook.Width);
        keptWidth.Value = width;
    }

    sealed class Grip(Action<Touch> pull) : Component, IDraggable
    {
        public void OnDragStart(Touch touch) => pull(touch);
        public void OnDrag(Touch touch) => pull(touch);
        public void OnDragEnd(Touch touch) { }
    }

    // ---- Assertions ----

    /// <summary>Raised for every assertion of an inspector, with its result.</summary>
    public static event Action<bool, string>? OnAssert;

    public static void Assert(bool condition, string message = "Assertion Failed!")
    {
        Debugger.Assert(condition, message);
        OnAssert.Call(condition, message);
    }
}
