namespace Zephra;

/// <summary>Ways to play beside the levels.</summary>
public sealed class TabMainPageMode : BaseTab
{
    const float HeaderHeight = 104, TopMargin = 14, Interval = 255, BottomMargin = 113;

    /// <summary>Each card comes from farther away than the one above it.</summary>
    const float ArrivalWay = 40;

    readonly ModeWidget classic = new("CLASSIC", static () =>
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(ClassicMode.Instance.GenerateLevelData(), GAME_MODE.CLASSIC)));
    readonly ModeWidget[] widgets;

    public TabMainPageMode()
    {
        widgets = [classic, new(), new(), new()];
        var content = new SceneObject("modes", Canvas.Width, TopMargin + widgets.Length * Interval + BottomMargin)
        {
            Pivot = new(0.5f, 1), Anchors = Anchors.TopCenter,
        };
        for (int i = 0; i < widgets.Length; i++)
            content.Put(widgets[i].Owner, (Canvas.Width - ModeWidget.Width) / 2, TopMargin + i * Interval, ModeWidget.Width,
                ModeWidget.Height);
        Owner.Put(new("list") { new ScrollView(content), new Clip(), content }, 0, HeaderHeight, Canvas.Width,
            Canvas.Height - HeaderHeight);
        Owner.Header("MODES");
    }

    public override TabType TabType => CustomTabType.Mode;
    protected override AlarmPage AlarmPage => AlarmPage.MODE;

    public override void Initialize(TabSwiper parentTabSwiper)
    {
        base.Initialize(parentTabSwiper);
        classic.ShowScore(ClassicMode.Instance.BestScore);
    }

    public override void OnWillLoad()
    {
        base.OnWillLoad();
        for (int i = 0; i < widgets.Length; i++) widgets[i].Owner.ArriveFrom(0, -ArrivalWay * i);
    }
}
