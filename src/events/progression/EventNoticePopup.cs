namespace Zephra;

/// <summary>
/// The base of popups with news about an event: a picture with a text below. The answer is "play" if the player wants to play.
/// </summary>
public abstract class EventNoticePopup : BasePopupHandler<string>
{
    const string Play = "play";

    /// <summary>The upper edges of the card's parts, in canvas units below the card's upper edge.</summary>
    const float PictureTop = 58, CountdownTop = 271, TextTop = 292, RoomTop = 386;

    /// <summary>The distance from the button's upper edge to the card's lower edge, in canvas units.</summary>
    const float Below = 172;

    protected EventNoticePopup() => Body = Look.Popup(this, _ => Answer());

    protected SceneObject Body { get; }

    protected static async Task<bool> IsAccepted<T>(object param) where T : EventNoticePopup, new() => await Open<T>(param) == Play;

    /// <summary>
    /// Builds the popup. `end` is given if the event still goes on: the popup then counts down to it and has a button to play. `room` and
    /// `roomBelow` leave space for more below the text and below the card. Returns the upper edges of both spaces.
    /// </summary>
    protected (float OnCard, float BelowCard) Show(Phrase title, Tone ribbon, string picture, Phrase text, DateTime? end = null,
        bool isWon = false, string? button = null, float room = 0, float roomBelow = 0, EVENT_TYPE decoration = EVENT_TYPE.NONE)
    {
        Body.Clear();
        bool isGoingOn = end != null;
        float buttonTop = RoomTop + room + (isGoingOn ? 10 : 2), top = MathF.Round(569 - (buttonTop + Below + roomBelow) / 2);
        if (isWon) new Celebration(Body, 320, top + 150, 1075).Show(isWon: true);
        Body.Card(top, buttonTop + Below, "", 35, tone: ribbon).Say(title);
        Decoration.HolidayCard(Body, top, top + buttonTop + Below, () => decoration);
        Body.CloseButton(top, _ => Answer());
        Body.Picture(picture, 120, top + PictureTop, 400, 230);
        Body.Text("", 84, top + (isGoingOn ? TextTop + 18 : TextTop), 472, 74, isGoingOn ? 22 : 24).Say(text);
        if (end is { } lastMoment) Body.Countdown(240, top + CountdownTop).CountDown(lastMoment);
        Body.MainButton(isGoingOn ? "btnPlay" : "btnOk", button ?? (isGoingOn ? "PLAY" : "OK"), top + buttonTop,
            _ => Answer(isGoingOn ? Play : null));
        return (top + RoomTop, top + buttonTop + Below);
    }
}
