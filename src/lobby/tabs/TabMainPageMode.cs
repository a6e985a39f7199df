namespace Zephra;

/// <summary>The lobby's tab for game modes other than the main levels.</summary>
public sealed class TabMainPageMode : BaseTab
{
    const float HeaderHeight = 104;

    /// <summary>How much further each card moves in than the card above it, in canvas units.</summary>
    const float ArrivalWay = 40;

    readonly ModeRoot modeRoot;

    public TabMainPageMode()
    {
        modeRoot = new(Owner, HeaderHeight);
        Owner.Header("MODES");
    }

    public override TabType TabType => CustomTabType.Mode;
    protected override AlarmPage AlarmPage => AlarmPage.MODE;

    public override void Initialize(TabSwiper parentTabSwiper)
    {
        base.Initialize(parentTabSwiper);
        Refresh();
    }

    public override void Refresh() => modeRoot.Init();

    public override void OnWillLoad()
    {
        base.OnWillLoad();
        foreach (var (i, widget) in modeRoot.modeWidgets.Index()) widget.Owner.ArriveFrom(0, -ArrivalWay * i);
    }
}
