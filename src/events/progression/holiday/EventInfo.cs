using SkiaSharp;

namespace Zephra;

public readonly record struct EventLocalPushInfo(DateTime date, Phrase message);

/// <summary>A holiday: its days, texts and colours.</summary>
public sealed record EventInfo(EVENT_TYPE Type, string Title, string OfferName)
{
    /// <summary>A reminder for players. The hour is in their local time.</summary>
    public sealed record Push(int Month, int Day, int Hour, Phrase Text);

    public required (int Month, int Day) First { get; init; }
    public required (int Month, int Day) Last { get; init; }
    public required Push[] Pushes { get; init; }

    /// <summary>The colour of the title on the event's page.</summary>
    public required SKColor Letters { get; init; }

    /// <summary>The colour of highlighted words on cards, as 0xRRGGBB.</summary>
    public required int FontColor { get; init; }

    /// <summary>The colour of the ribbon on the event's popups.</summary>
    public required Tone Ribbon { get; init; }

    /// <summary>
    /// The colours of the event's parts, such as its levels and its offer. Numbers and names on them are outlined in the darkest shade.
    /// </summary>
    public required Tone Tone { get; init; }

    // ---- Dates ----

    static DateTime Now => ServerTimeManager.Now;

    public bool IsActivated() => Now >= StartIn(GetLastEventYear()) && Now <= EndIn(GetLastEventYear());

    /// <summary>
    /// Returns the year in which the event begins. For Christmas, which ends in January, it's the previous year until December.
    /// </summary>
    public int GetLastEventYear() => Last.Month < First.Month && Now.Month < First.Month ? Now.Year - 1 : Now.Year;

    public DateTime StartIn(int year) => new(year, First.Month, First.Day);

    /// <summary>Returns the last second of the event's last day. Christmas ends in the year after the given one.</summary>
    public DateTime EndIn(int year) => DateOf(year, Last.Month, Last.Day).AddDays(1).AddSeconds(-1);

    /// <summary>
    /// Returns the event's reminders: those for the event that runs now, or else those for this year, which may be past already.
    /// </summary>
    public IEnumerable<EventLocalPushInfo> GetLocalPushInfo() =>
        Pushes.Select(push => new EventLocalPushInfo(
            DateOf(IsActivated() ? GetLastEventYear() : Now.Year, push.Month, push.Day).AddHours(push.Hour), push.Text));

    DateTime DateOf(int year, int month, int day) => new(month < First.Month ? year + 1 : year, month, day);

    /// <summary>The event's first day, such as "February 1st".</summary>
    public Phrase FirstDay => $"{new DateTime(1, First.Month, First.Day):MMMM} {First.Day}{CommonFunc.GetDaySuffix(First.Day)}";

    /// <summary>The event's last day, such as "FEB 14th".</summary>
    public Phrase LastDay =>
        $"{new DateTime(1, Last.Month, Last.Day):MMM}".ToUpperInvariant() + $" {Last.Day}{CommonFunc.GetDaySuffix(Last.Day)}";

    // ---- Pictures and levels ----

    /// <summary>Returns the name of one of the event's pictures. The kind "box", for example, is the background of its offer.</summary>
    public string Picture(string kind) => EventManager.GetPicture(kind, Type);

    public GameMode Mode => EventManager.GetGameMode(Type);

    public PackData Levels => Mode.Pack!;
}
