/*
 * Holds the calendar from which the rest of the class works. Running takes the first event whose
 * days include the present, so if two overlapped, the later entry would stay hidden. An event's
 * levels and pictures are found by the name of its type, not by its place here. Dates have no
 * year: EventInfo adds one when it's asked for a date.
 */
namespace Zephra;

/// <summary>The days, texts and colours of each event.</summary>
public static partial class EventManager
{
    /// <summary>
    /// A month before the event's first one belongs to the next year. Christmas begins on December
    /// 16th, so its last day and its last reminder, both (1, 2), fall on January 2nd of the year
    /// after.
    /// </summary>
    public static readonly EventInfo[] EventInfos =
    [
        new(EVENT_TYPE.VALENTINE, "SWEET CHALLENGE", "SWEET OFFER")
        {
            // Both days are included: this event runs from midnight on February 1st to the last
            // second of the 14th. A day that some years lack, such as February 29th, would make
            // the DateTime constructor throw. Letters begins with an alpha byte, but FontColor
            // mustn't have one: it's printed with `x6` into a colour tag, and six digits are only
            // the minimum there.
            First = (2, 1), Last = (2, 14),
            Tone = Tone.Pink, Ribbon = Tone.Pink, Letters = new(0xFFFFC4DC), FontColor = 0xE55E63,
            Pushes =
            [
                new(2, 2, 17, "Let's join the Sweet challenge! ♥ Come and play now!✨"),
                new(2, 9, 17, "Don't miss the chance to sweet reward!❤"),
                new(2, 14, 13, "❤ Happy Valentine day!❤ Don't forget Sweet challenge!"),
            ],
        },
        new(EVENT_TYPE.EASTER, "EASTER EVENT", "EASTER OFFER")
        {
            First = (4, 7), Last = (4, 20),
            Tone = Tone.Leaf, Ribbon = Tone.Leaf, Letters = new(0xFFD4F9B0), FontColor = 0x1D8900,
            Pushes =
            [
                new(4, 7, 17, JoinInSpring("Easter")),
                new(4, 9, 17, "☘Happy Easter!☘ Don't forget Easter event!"),
                new(4, 20, 13, LastDay("Easter")),
            ],
        },
        new(EVENT_TYPE.MOTHERSDAY, "MOTHER'S DAY EVENT", "MOTHER'S DAY OFFER")
        {
            First = (5, 5), Last = (5, 18),
            Tone = Tone.Emerald, Ribbon = Tone.Leaf, Letters = new(0xFFB8F4D6), FontColor = 0x1D8900,
            Pushes =
            [
                new(5, 5, 17, JoinInSpring("Mother's Day")),
                new(5, 14, 17, "☘Happy Mother's Day!☘ Don't forget Mother's Day event!"),
                new(5, 16, 17, "☘Mother's Day event☘ is coming to an end! Hurry up and get special reward!✨"),
                new(5, 18, 13, LastDay("Mother's Day")),
            ],
        },
        new(EVENT_TYPE.FIREWORKS, "FIREWORKS EVENT", "FIREWORKS OFFER")
        {
            First = (6, 30), Last = (7, 13),
            Tone = Tone.Azure, Ribbon = Tone.Azure, Letters = new(0xFFC4E2FF), FontColor = 0xC52928,
            Pushes = [new(7, 3, 17, Join("Fireworks")), new(7, 8, 17, DontForget("Fireworks")), new(7, 13, 13, LastDay("Fireworks"))],
        },
        new(EVENT_TYPE.SUMMER, "SUMMER CHALLENGE", "SUMMER OFFER")
        {
            First = (8, 11), Last = (8, 25),
            Tone = Tone.Aqua, Ribbon = Tone.Aqua, Letters = new(0xFFC8FAFB), FontColor = 0x078DD2,
            Pushes = [new(8, 14, 17, Join("Summer")), new(8, 20, 17, DontForget("Summer")), new(8, 25, 13, LastDay("Summer"))],
        },
        new(EVENT_TYPE.HALLOWEEN, "HALLOWEEN EVENT", "HALLOWEEN OFFER")
        {
            First = (10, 20), Last = (11, 3),
            Tone = Tone.Ember, Ribbon = Tone.Violet, Letters = new(0xFFFFC27A), FontColor = 0xEC6A00,
            Pushes = [new(10, 23, 17, Join("Halloween")), new(10, 28, 17, DontForget("Halloween")), new(11, 3, 13, LastDay("Halloween"))],
        },
        new(EVENT_TYPE.THANKSGIVINGDAY, "THANKSGIVING DAY EVENT", "THANKSGIVING DAY OFFER")
        {
            First = (11, 18), Last = (12, 1),
            Tone = Tone.Bronze, Ribbon = Tone.Vermilion, Letters = new(0xFFFFD9B8), FontColor = 0xAC181B,
            Pushes = [new(11, 18, 17, Join("Thanksgiving")), new(11, 23, 17, DontForget("Thanksgiving")),
                new(12, 1, 13, LastDay("Thanksgiving"))],
        },
        new(EVENT_TYPE.CHRISTMAS, "CHRISTMAS DASH", "CHRISTMAS OFFER")
        {
            First = (12, 16), Last = (1, 2),
            Tone = Tone.Vermilion, Ribbon = Tone.Vermilion, Letters = new(0xFFFFC0AC), FontColor = 0x1D8900,
            Pushes = [new(12, 16, 17, Join("Christmas")), new(12, 24, 17, DontForget("Christmas")), new(1, 2, 13, LastDay("Christmas"))],
        },
    ];

    /// <summary>
    /// The name fills {0}, so one text serves several events.
    /// </summary>
    static Phrase Join(Phrase name) => new("Let's join the {0} event! ⚡  Come and play now!♥", name);
    static Phrase JoinInSpring(Phrase name) => new("Let's join the {0} event!☀ Come and play now!♥", name);
    static Phrase DontForget(Phrase name) => new("⚡ Don't forget {0} event! ⚡", name);
    /// <summary>
    /// Belongs to a reminder on the event's last day. Nothing derives that date from Last, so
    /// whoever moves one has to move the other.
    /// </summary>
    static Phrase LastDay(Phrase name) => new("It's LAST DAY of {0} event⏰ Hurry up and get special reward!✨", name);
}
