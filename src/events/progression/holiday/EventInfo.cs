using SkiaSharp;

namespace Zephra;

public readonly record struct EventLocalPushInfo(DateTime date, Phrase message);

/// <summary>A yearly event: its days, its words and its colours.</summary>
public sealed record EventInfo(EVENT_TYPE Type, string Title, string OfferName)
{
    /// <summary>What players are reminded of; the hour is theirs.</summary>
    public sealed record Push(int Month, int Day, int Hour, Phrase Text);

    public required (int Month, int Day) First { get; init; }
    public required (int Month, int Day) Last { get; init; }
    public required Push[] Pushes { get; init; }

    /// <summary>The colours of its title in the sky, and of what is written on cards: 0xRRGGBB.</summary>
    public required SKColor Letters { get; init; }
    public required int FontColor { get; init; }

    /// <summary>The colour of its notices' ribbons.</summary>
    public required Tone Ribbon { get; init; }

    /// <summary>The colour of its things: numbers and names on them have its deep step around them.</summary>
    public required Tone Tone { get; init; }

    // ---- Its time ----

    static DateTime Now => ServerTimeManager.Now;

    public bool IsActivated() => Now >= StartIn(GetLastEventYear()) && Now <= EndIn(GetLastEventYear());

    /// <summary>The year in which this year's event begins. Until December comes again, that's the last one for Christmas.</summary>
    public int GetLastEventYear() => Last.Month < First.Month && Now.Month < First.Month ? Now.Year - 1 : Now.Year;

    public DateTime StartIn(int year) => new(year, First.Month, First.Day);

    /// <summary>The last day's last second. Christmas takes the new year along.</summary>
    public DateTime EndIn(int year) => DateOf(year, Last.Month, Last.Day).AddDays(1).AddSeconds(-1);

    /// <summary>What players are reminded of while it runs, or before it comes again.</summary>
    public IEnumerable<EventLocalPushInfo> GetLocalPushInfo() =>
        Pushes.Select(push => new EventLocalPushInfo(
            DateOf(IsActivated() ? GetLastEventYear() : Now.Year, push.Month, push.Day).AddHours(push.Hour), push.Text));

    DateTime DateOf(int year, int month, int day) => new(month < First.Month ? year + 1 : year, month, day);

    /// <summary>As in "February 1st".</summary>
    public Phrase FirstDay => $"{new DateTime(1, First.Month, First.Day):MMMM} {First.Day}{CommonFunc.GetDaySuffix(First.Day)}";

    /// <summary>As in "FEB 14th".</summary>
    public Phrase LastDay =>
        $"{new DateTime(1, Last.Month, Last.Day):MMM}".ToUpperInvariant() + $" {Last.Day}{CommonFunc.GetDaySuffix(Last.Day)}";

    // ---- Its pictures and levels ----

    /// <summary>A picture that every event has one of, such as "box".</summary>
    public string Picture(string kind) => EventManager.GetPicture(kind, Type);

    public GameMode Mode => EventManager.GetGameMode(Type);

    public PackData Levels => Mode.Pack!;
}
