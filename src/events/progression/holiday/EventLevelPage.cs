/*
 * Shows the levels of one holiday as a grid, with a title, a countdown and an offer. The
 * constructor builds the parts once, from the first event of the calendar; OnWillEnter then
 * chooses the event and repaints those same parts, so whatever differs between events has to be
 * set there. OnWillLeave stops the countdown and releases the offer.
 */
namespace Zephra;

/// <summary>The levels of a holiday. There's a reward on every fifth one.</summary>
public sealed class EventLevelPage : EventPage
{
    public const int Columns = 5;

    const float FirstX = 10, FirstY = 410, RowInterval = 142;

    readonly EventGround ground = new();
    readonly SceneObject moon;
    readonly Picture imageIcon;
    readonly Label textTitle;
    readonly Timer timer;
    readonly EventOfferWidget eventOfferWidget;
    readonly EventLevelWidget[] eventLevelWidgetList;
    EventInfo info = EventManager.EventInfos[0];

    public EventLevelPage()
    {
        Page.Put(new("ground") { ground }, 0, 0, Canvas.Width, Canvas.Height);
        moon = Page.Put(new("moon"), 0, 0, Canvas.Width, Canvas.Height);
        moon.Picture("fx_glow", 60, -72, 520, 520).Color = Tone.Ember.Light.WithAlpha(150);
        moon.Picture("img_moon_halloween", 208, 76, 224, 224);
        imageIcon = Page.Picture(EventManager.GetEventLevelIconName(info.Type), 150, 118, 339, 159);
        textTitle = Page.Text("", 30, 282, 580, 60, 45);
        timer = Page.Countdown(240, 345);
        // The number of widgets comes from the first event, and each widget reads the level at its
        // own index, so no event may have fewer levels than that one.
        eventLevelWidgetList = [.. info.Levels.levelRecords.Select((_, i) => BuildLevel(i))];
        BuildHeader();
        eventOfferWidget = new(Page, 14, 892, CoinBar, Tone.Leaf);
    }

    public override Sky Sky => Sky.Of(info.Type);
    protected override GameMode Mode => info.Mode;

    EventLevelWidget BuildLevel(int index)
    {
        // Index 7 gives row 1 and column 2, so x is 10 + 2 * 124 = 258 and y is 410 + 142 = 552.
        var (row, column) = Math.DivRem(index, Columns);
        // The tap reads `info` only when it happens, so it plays the level of the event on show.
        return new(Page, index, FirstX + column * EventLevelWidget.Width, FirstY + row * RowInterval,
            () => Press(() => Play(info.Levels[index])));
    }

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        // Without a running event it's the one seen last or, if there's none, the one that the
        // page already has.
        info = EventManager.Running ?? EventManager.GetEvent(EventManager.GetLastEventType()) ?? info;
        EventManager.SetLastEventType();
        ground.Show(info);
        moon.Active = info.Type == EVENT_TYPE.HALLOWEEN;
        imageIcon.Name = EventManager.GetEventLevelIconName(info.Type);
        textTitle.Style = info.Tone.Letters(45) with { Color = info.Letters };
        textTitle.Say(info.Title);
        timer.Owner.Active = EventManager.IsActivated();
        timer.StartTimer(() => EventManager.Running == info, EventManager.GetRemainDate, eventOfferWidget.Init, "Finished!");
        eventOfferWidget.Init();
        int next = EventManager.GetCurrEventLevelIndex(info.Type);
        foreach (var widget in eventLevelWidgetList) widget.Set(info, next);
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
        eventOfferWidget.Release();
    }
}
