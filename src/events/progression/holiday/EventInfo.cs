using SkiaSharp;

namespace Zephra;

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

    /// <summary>The one that runs then, named by the year in which it begins.</summary>
    public int? YearAt(DateTime time) =>
        IsOn(time, time.Year) ? time.Year
        : IsOn(time, time.Year - 1) ? time.Year - 1
        : null;

    bool IsOn(DateTime time, int year) => time >= StartIn(year) && time < EndIn(year);

    public DateTime StartIn(int year) => new(year, First.Month, First.Day);

    /// <summary>Midnight after the last day. Christmas takes the new year along.</summary>
    public DateTime EndIn(int year) => DateOf(year, Last.Month, Last.Day).AddDays(1);

    public IEnumerable<(DateTime Date, Phrase Text)> PushesIn(int year) =>
        Pushes.Select(push => (DateOf(year, push.Month, push.Day).AddHours(push.Hour), push.Text));

    DateTime DateOf(int year, int month, int day) => new(month < First.Month ? year + 1 : year, month, day);

    /// <summary>What the notice of a new version calls the event.</summary>
    public string UpdateTitle => Type == EVENT_TYPE.MOTHERSDAY ? "MOTHER'S DAY" : $"{Type}";

    /// <summary>As in "February 1st".</summary>
    public Phrase FirstDay => $"{new DateTime(1, First.Month, First.Day):MMMM} {First.Day}{CommonFunc.GetDaySuffix(First.Day)}";

    /// <summary>As in "FEB 14th".</summary>
    public Phrase LastDay =>
        $"{new DateTime(1, Last.Month, Last.Day):MMM}".ToUpperInvariant() + $" {Last.Day}{CommonFunc.GetDaySuffix(Last.Day)}";

    // ---- Its pictures and levels ----

    /// <summary>A picture that every event has one of, such as "img_level".</summary>
    public string Picture(string kind) => $"{kind}_{Type}".ToLowerInvariant();

    /// <summary>The numbers of modes and events differ; their names don't.</summary>
    public GameMode Mode => Enum.Parse<GAME_MODE>($"{Type}");

    public PackData Levels => Mode.Pack!;
}
