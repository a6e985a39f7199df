namespace Zephra;

/// <summary>Tells the player once how many levels a new version has brought.</summary>
public sealed class UpdatePopup : BasePopupHandler
{
    /// <summary>The number of the first notice. Each new level increases the number by one.</summary>
    const int FirstNotice = 99;

    /// <summary>The number of levels that the game had at the first notice.</summary>
    const int FirstLevels = 120;

    /// <summary>A holiday that is announced instead of new levels, if any.</summary>
    const EVENT_TYPE EVENTTYPE = EVENT_TYPE.NONE;

    const float CardTop = 302;

    /// <summary>The number of the last notice that the player has seen.</summary>
    internal static readonly Kept<int> seen = new("UPDATE_NUMBER") { StaysHere = true };

    readonly Picture picture;
    readonly Label text;

    public UpdatePopup()
    {
        var body = Look.Popup(this, _ => Answer());
        body.Card(CardTop, 548, "WHAT'S NEW?");
        body.CloseButton(CardTop, _ => Answer());
        picture = body.Picture("img_newlevels", 120, 371, 400, 230);
        text = body.Text("", 96, 600, 448, 74, 32);
        text.Say(new("- {0} new levels!", seen.Value < FirstNotice || !CheckUpdatePopup() ? Levels : LastNotice - seen.Value));
        body.MainButton("btnOk", "OK", 690, _ => Answer());
    }

    static int Levels => Root.Data.pack.levelRecords.Count;
    static int LastNotice => FirstNotice + Levels - FirstLevels;

    protected override bool IsDestroyAfterClose => true;

    public static Task Open(EVENT_TYPE announced = EVENTTYPE) => Open<UpdatePopup>(announced);

    protected override void Fill(object? param)
    {
        if (EventManager.GetEventByType(param as EVENT_TYPE? ?? EVENTTYPE) is { } info) SetSeasonUpdatePopup(info);
        SetSeen();
    }

    void SetSeasonUpdatePopup(EventInfo info)
    {
        picture.Name = EventManager.GetEventPopupIconName(info.Type);
        text.Style = text.Style with { Size = 26 };
        text.Say(new("<color=#{0:x6}>{1} event</color>\nStarts on <color=#{0:x6}>{2}</color>!", info.FontColor,
            new Phrase(EventManager.GetEventUpdatePopupTitle(info.Type)), info.FirstDay));
    }

    /// <summary>Whether there's a notice that the player hasn't seen.</summary>
    public static bool CheckUpdatePopup() => seen.Value < LastNotice;

    public static void SetSeen() => seen.Value = LastNotice;
}
