namespace Zephra;

/// <summary>
/// The icons on both sides of the lobby. Each side has five places, and a fixed one for an icon with the priority 0. An icon is only shown
/// while its event or offer is on.
/// </summary>
public sealed class LobbyIcons : Component
{
    const float Side = 245, OwnPlace = 175;

    /// <summary>
    /// The y coordinates of the five places, in canvas units from the middle of the screen, if there's an icon with the priority 0. The
    /// first gap has room for that icon.
    /// </summary>
    static readonly float[] withOwn = [300, 50, -90, -230, -370];

    /// <summary>
    /// The y coordinates of the five places, in canvas units from the middle of the screen, if there's no icon with the priority 0.
    /// </summary>
    static readonly float[] even = [300, 160, 20, -120, -260];

    internal static readonly LobbyIcon Map = new(IconSide.Left, 0, () => new LevelPageButton());

    /// <summary>All icons of the lobby. Of several icons with the same priority, the first one is higher up.</summary>
    internal static readonly LobbyIcon[] All =
    [
        Map,
        new(IconSide.Right, 0, () => new DailyMissionButton()),
        new(IconSide.Left, 1, () => new IconEventLevel()),
        new(IconSide.Right, 2, () => new IconEventOffer()),
        new(IconSide.Left, 4, () => new IconStarLeague()),
        new(IconSide.Right, 7, () => new IconStarterKit()),
        new(IconSide.Left, 4, () => new IconAdventureEvent()),
        new(IconSide.Right, 6, () => new IconWeekendSale()),
        new(IconSide.Left, 5, () => new IconMedalRush()),
        new(IconSide.Right, 5, () => new IconPiggyBank()),
        new(IconSide.Left, 6, () => new IconSurvey()),
        new(IconSide.Left, 2, () => new IconGoldenCup()),
        new(IconSide.Right, 3, () => new IconPremiumPass()),
        new(IconSide.Right, 4, () => new IconVictorious()),
        new(IconSide.Right, 1, () => new IconMegaSale()),
        new(IconSide.Left, 3, () => new IconTolvarRace()),
        new(IconSide.Right, 8, () => new IconDatasync()),
    ];

    readonly List<(LobbyIcon Line, BaseIcon Icon)> icons = [];
    readonly float[] places;

    public LobbyIcons(IEnumerable<LobbyIcon>? lines = null)
    {
        var layer = new SceneObject("icons", Canvas.Width, Canvas.Height);
        foreach (var line in (lines ?? All).OrderBy(line => line.Priority))
        {
            var icon = line.Build();
            icon.Returned = OnReturned;
            layer.Add(icon.Owner);
            icons.Add((line, icon));
        }
        places = icons.Exists(icon => icon.Line.Priority == 0) ? withOwn : even;
        layer.Add(this);
    }

    /// <summary>Called every second, before the icons are updated.</summary>
    public Action? Ticked { get; init; }

    /// <summary>Updates the icons every second, as events begin and end while the lobby is open.</summary>
    protected override void OnEnabled() => Run(ArrangeEverySecond());

    IEnumerator<Wait> ArrangeEverySecond()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            Ticked?.Invoke();
            Arrange();
        }
    }

    /// <summary>
    /// Updates the icons after a tap on one. A player who has bought something is then offered to sign in, so that it can't get lost.
    /// </summary>
    void OnReturned()
    {
        Arrange();
        if (DatasyncPopup.CanShowPopup && DataConflictResolver.IsReadyToResolve) DatasyncPopup.Open().Forget();
    }

    public void Arrange()
    {
        Arrange(IconSide.Left, -Side);
        Arrange(IconSide.Right, Side);
    }

    void Arrange(IconSide side, float x)
    {
        int taken = 0;
        foreach (var (line, icon) in icons)
        {
            if (line.Side != side) continue;
            bool hasOwnPlace = line.Priority == 0;
            bool isOn = (hasOwnPlace || taken < places.Length) && Refresh(icon);
            icon.SetActive(isOn);
            if (!isOn) continue;
            icon.Owner.Offset = new(x, hasOwnPlace ? OwnPlace : places[taken++]);
        }
    }

    /// <summary>Updates an icon. Returns false if it has to be hidden: its event isn't on, or it has failed.</summary>
    static bool Refresh(BaseIcon icon)
    {
        bool isOn = false;
        Guard.Try(() =>
        {
            if (!icon.CanActive()) return;
            icon.Refresh();
            isOn = true;
        }, $"{icon}");
        return isOn;
    }
}
