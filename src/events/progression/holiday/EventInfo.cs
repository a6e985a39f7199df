using SkiaSharp;

namespace Zephra;

/// A yearly event: its days, its words and its colours.
public sealed record EventInfo(EVENT_TYPE Type, string Title, string OfferName)
{
    /// What players are reminded of; the hour is theirs.
    public sealed record Push(int Month, int Day, int Hour, Phrase Text);

    public required (int Month, int Day) First { get; init; }
    public required (int Month, int Day) Last { get; init; }
    public required Push[] Pushes { get; init; }

    /// Of its title in the sky, and of what is written on cards, as red, green and blue.
    public required SKColor Letters { get; init; }
    public required int FontColor { get; init; }

    /// Of its notices.
    public required Tone Ribbon { get; init; }

    /// Numbers and names on its things have its deep step around them.
    public required Tone Tone { get; init; }

    // ---- Its time ----

    /// The one that runs then, named by the year in which it begins.
    public int? YearAt(DateTime time) =>
        IsOn(time, time.Year) ? time.Year
        : IsOn(time, time.Year - 1) ? time.Year - 1
        : null;

    bool IsOn(DateTime time, int year) => time >= StartIn(year) && time < EndIn(year);

    public DateTime StartIn(int year) => new(year, First.Month, First.Day);

    /// Midnight after the last day. Christmas takes the new year along.
    public DateTime EndIn(int year) => DateOf(year, Last.Month, Last.Day).AddDays(1);

    public IEnumerable<(DateTime Date, Phrase Text)> PushesIn(int year) =>
        Pushes.Select(push => (DateOf(year, push.Month, push.Day).AddHours(push.Hour), push.Text));

    DateTime DateOf(int year, int month, int day) => new(month < First.Month ? year + 1 : year, month, day);

    /// What the notice of a new version calls the event.
    public string UpdateTitle => Type == EVENT_TYPE.MOTHERSDAY ? "MOTHER'S DAY" : $"{Type}";

    /// As in "February 1st".
    public Phrase FirstDay => $"{new DateTime(1, First.Month, First.Day):MMMM} {First.Day}{CommonFunc.GetDaySuffix(First.Day)}";

    /// As in "FEB 14th".
    public Phrase LastDay =>
        $"{new DateTime(1, Last.Month, Last.Day):MMM}".ToUpperInvariant() + $" {Last.Day}{CommonFunc.GetDaySuffix(Last.Day)}";

    // ---- Its pictures and levels ----

    /// Of a kind that every event has, such as "img_level".
    public string Picture(string kind) => $"{kind}_{Type}".ToLowerInvariant();

    /// The numbers of modes and events differ; their names don't.
    public GAME_MODE Mode => Enum.Parse<GAME_MODE>($"{Type}");

    public PackData Levels => GameMode.Of(Mode).Pack!;
}
