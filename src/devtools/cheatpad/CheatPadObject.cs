using SkiaSharp;

namespace Zephra;

/// <summary>
/// The cheat pad: a screen above pages, popups and screen locks, with a tab for each view. It opens with the semicolon key, or when the
/// right mouse button or three fingers are held.
/// </summary>
public sealed class CheatPadObject : Component, IFrame, IEscapeListener
{
    const int CanvasOrder = 30_500;

    /// <summary>The time for which the right mouse button or the fingers must be held.</summary>
    const float GestureSeconds = 0.5f;
    const int GestureFingers = 3;

    const float TabHeight = 56, TabSpace = 8, TabMargin = 20, TabsWidth = 592;

    readonly SceneObject screen = Canvas.Screen("screen", CanvasOrder, PadLook.Width), views = new("views"), tabs = new("tabs");
    readonly ScrollView strip;
    readonly Dictionary<CheatPadView, (SceneObject View, Toggle Tab)> shown = [];
    float gestureElapsed;

    public CheatPadObject()
    {
        screen.Add(new Shade());
        screen.Put(views, 0, 0, PadLook.Width, PadLook.Height);
        var window = screen.Put(new("strip") { new Clip() }, PadLook.Margin, 22, TabsWidth, TabHeight + 4);
        window.Put(tabs, 0, 2, 0, TabHeight);
        tabs.Pivot = new(0, 0.5f);
        tabs.Add(new ToggleGroup());
        tabs.Add(new Row(TabSpace) { FitWidth = true });
        strip = window.Add(new ScrollView(tabs) { Horizontal = true, Vertical = false });
        screen.PictureButton("btnClose", "btn_close", 633, 24, 57, 59, _ => Close());
        screen.Put(new("line") { new Plate(PadLook.Edge, PadLook.Edge, 0) }, PadLook.Margin, 92, PadLook.Width - 2 * PadLook.Margin, 2);
        screen.Active = false;
        new SceneObject(nameof(CheatPadObject)) { screen }.Add(this);
    }

    /// <summary>
    /// Opens the pad on the semicolon key, or when the mouse button or the fingers have been held for long enough. Holding them for longer
    /// doesn't open it again.
    /// </summary>
    public void OnFrame()
    {
        if (Keyboard.WasPressed(Key.Semicolon) && !Focus.IsTyping) Open();
        float before = gestureElapsed;
        bool isHeld = CheatPadManager.IsGestureOn
            && (MobileInput.GetMouseButton(PointerButton.Secondary) || Pointer.Fingers >= GestureFingers);
        gestureElapsed = isHeld ? gestureElapsed + Clock.FrameDelta : 0;
        if (gestureElapsed > GestureSeconds && before <= GestureSeconds) Open();
    }

    public void Open()
    {
        if (!CheatManager.IsCheat || screen.Active) return;
        CheatPadManager.IsActive = true;
        screen.Scale = new(Canvas.Width / CheatPadManager.Initializer.ReferenceScale / Canvas.PerUnit);
        screen.Active = true;
        EscapeButtonHandler.Instance.PushListener(this);
        ShowTabs();
    }

    public void Close()
    {
        CheatPadManager.IsActive = screen.Active = false;
        EscapeButtonHandler.Instance.Remove(this);
    }

    public void OnEscape() => Close();

    protected override void OnDisabled() => Close();

    /// <summary>
    /// Adds new tabs at the end and removes old ones. The chosen tab stays chosen. If it's gone, the first tab is chosen.
    /// </summary>
    public void ShowTabs()
    {
        CheatPadView[] wanted = [.. CheatPadManager.Views.Concat(CheatPadManager.Initializer.Views)
            .Where(view => view.IsOffered?.Invoke() != false)];
        foreach (var gone in shown.Keys.Except(wanted).ToArray())
        {
            var (view, tab) = shown[gone];
            view.DestroyNow();
            tab.Owner.DestroyNow();
            shown.Remove(gone);
        }
        foreach (var come in wanted.Except(shown.Keys).ToArray()) shown[come] = Add(come);
        if (!shown.Values.Any(each => each.Tab.Value)) tabs.Children.FirstOrDefault()?.Get<Toggle>()!.Value = true;
    }

    public void Choose(string title)
    {
        foreach (var (view, (_, tab)) in shown)
            if (view.Title == title) tab.Value = true;
    }

    (SceneObject View, Toggle Tab) Add(CheatPadView info)
    {
        var view = info.Build();
        views.Put(view, 0, 0, PadLook.Width, PadLook.Height);
        var tab = new SceneObject(info.Title, 0, TabHeight);
        SceneObject on = Face(PadLook.ChosenFace, PadLook.Bright), off = Face(PadLook.Face, PadLook.Edge);
        var title = tab.PadText(info.Title, 0, 0, 0, TabHeight, 20, align: 0.5f);
        tab.Width = title.Owner.Width = title.PreferredSize.X + 2 * TabMargin;
        title.Owner.Offset = new(tab.Width / 2, -TabHeight / 2);
        tabs.Add(tab);
        var toggle = tab.Add(new Toggle(on, off) { Changed = Reveal, Value = info.IsOn });
        tab.Add(new ToggleActivator(view));
        return (view, toggle);

        void Reveal(bool isOn)
        {
            if (isOn) strip.Reveal(tab);
        }

        SceneObject Face(SKColor face, SKColor edge)
        {
            var plate = tab.Plate("face", 0, 0, 0, 0, face, edge);
            plate.Anchors = Anchors.Fill;
            plate.Offset = default;
            plate.Grow = default;
            return plate;
        }
    }

    /// <summary>Darkens the game, which can still be seen a little.</summary>
    sealed class Shade : Drawable
    {
        static readonly SKColor color = PadLook.Hollow.WithAlpha(242);

        protected override void Draw(SKCanvas canvas, SKRect box) => canvas.DrawColor(color, SKBlendMode.SrcOver);
    }
}
