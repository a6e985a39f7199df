namespace Zephra;

/// <summary>The cards of all game modes, one below the other. Cards without a mode are locked.</summary>
public sealed class ModeRoot : Component
{
    const float TopMargin = 14, WidgetInterval = 255, TabButtonHeight = 113;

    readonly BaseModeWidgetData?[] modeWidgetBuilders = [new ClassicModeWidgetData(), null, null, null];

    /// <summary>Builds the list of cards on the page, from this y coordinate down.</summary>
    public ModeRoot(SceneObject page, float y)
    {
        modeWidgets = [.. modeWidgetBuilders.Select(_ => new ModeWidget())];
        var content = new SceneObject("modes", Canvas.Width, TopMargin + modeWidgets.Count * WidgetInterval + TabButtonHeight)
        {
            Pivot = new(0.5f, 1), Anchors = Anchors.TopCenter,
        };
        for (int i = 0; i < modeWidgets.Count; i++)
            content.Put(modeWidgets[i].Owner, (Canvas.Width - ModeWidget.Width) / 2, TopMargin + i * WidgetInterval, ModeWidget.Width,
                ModeWidget.Height);
        page.Put(new("list") { this, new ScrollView(content), new Clip(), content }, 0, y, Canvas.Width, Canvas.Height - y);
    }

    public IReadOnlyList<ModeWidget> modeWidgets { get; }

    /// <summary>Updates all cards.</summary>
    public void Init()
    {
        foreach (var (widget, data) in modeWidgets.Zip(modeWidgetBuilders))
        {
            widget.SetLock(data == null);
            if (data != null) widget.UpdateView(data);
        }
    }
}
