namespace Zephra;

/// Slides in at the window's right edge and shows what a developer asked for, anew in every frame. The game goes on beside it.
public sealed class InspectorPanel : Component, ILateFrame
{
    const int CanvasOrder = 30_400;
    const float Width = 350, Margin = 20, SlideSeconds = 0.2f;

    static InspectorPanel? open;

    readonly SceneObject panel = new("panel");
    readonly InspectorLayout layout;
    readonly Action<InspectorLayout> draw;

    /// From 0, out of sight, to 1.
    float slid;

    InspectorPanel(Action<InspectorLayout> draw)
    {
        this.draw = draw;
        var screen = Canvas.Screen(nameof(InspectorPanel), CanvasOrder, PadLook.Width);
        screen.Put(panel, PadLook.Width, 0, Width, PadLook.Height);
        panel.Add(new Plate(PadLook.Hollow.WithAlpha(235), PadLook.Edge, 0));
        panel.PadGlyph("ic_close", Width - 50, 10, 40, 40, Close);
        var window = panel.Put(new("scroll") { new Clip(), new TouchArea() }, 0, 56, Width, PadLook.Height - 56);
        var column = window.Put(new("column"), Margin, 0, Width - 2 * Margin, 0);
        column.Pivot = new(0.5f, 1);
        window.Add(new ScrollView(column));
        layout = new(column);
        screen.Add(this);
    }

    /// For developers alone. Another one makes room.
    public static void Open(Action<InspectorLayout> draw)
    {
        if (!CheatManager.IsCheat) return;
        if (open is { IsDestroyed: false }) open.Owner.Destroy();
        open = new(draw);
        World.Keep(open.Owner);
        open.Slide(1);
    }

    void Close() => Slide(0).Then(Owner.Destroy);

    Tween Slide(float to) => Tween.Number(slid, to, SlideSeconds, value => slid = value).On(this);

    public void OnLateFrame()
    {
        float edge = View.Area.Right * PadLook.Width / Canvas.Width;
        panel.Offset = panel.Offset with { X = edge + Width * (0.5f - slid) };
        layout.Begin();
        draw(layout);
        layout.End();
    }
}
