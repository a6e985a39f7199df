namespace Zephra;

public enum EVENT_POPUP_TYPE { NONE = -1, PLAY, CLEAR, END }

/// <summary>Tells that a holiday has begun, that the player has cleared all its levels, or that it's over.</summary>
public sealed class EventAlarmPopup : EventNoticePopup
{
    const float OfferGap = 28;

    EVENT_POPUP_TYPE popupType = EVENT_POPUP_TYPE.NONE;
    EventOfferWidget? offer;

    /// <summary>Opens the popup: PLAY for the event that runs now, CLEAR and END for the event that the player has seen last.</summary>
    public static Task<bool> Open(EVENT_POPUP_TYPE type) => IsAccepted<EventAlarmPopup>(type);

    /// <summary>Shows the text for the given type or, without one, the same as the last time.</summary>
    protected override void Fill(object? param)
    {
        if (param is EVENT_POPUP_TYPE type) popupType = type;
        SetPopup(Needed<EventInfo>(popupType switch
        {
            EVENT_POPUP_TYPE.NONE => null,
            EVENT_POPUP_TYPE.PLAY => EventManager.Running,
            _ => EventManager.GetEvent(EventManager.GetLastEventType()),
        }));
    }

    void SetPopup(EventInfo info)
    {
        string picture = EventManager.GetEventPopupIconName(info.Type);
        switch (popupType)
        {
            case EVENT_POPUP_TYPE.PLAY:
                float room = EventManager.CanShowEventOffer() ? OfferGap + EventOfferWidget.Height : 0;
                var (_, y) = Show(info.Title, info.Ribbon, picture, EventManager.GetPlayAlarmPopupContent(info.Type),
                    EventManager.GetEndDate(info.Type), roomBelow: room, decoration: info.Type);
                if (room == 0) break;
                offer = new(Body, 14, y + OfferGap, new(Body.Counter("icon_ruby", 436, 32)), Tone.Azure);
                offer.Init();
                break;
            case EVENT_POPUP_TYPE.CLEAR:
                Show("CONGRATULATIONS!", info.Ribbon, picture,
                    new("<color=#{0:x6}>You've completed the event.</color>\nThank you for playing!", info.FontColor),
                    isWon: true, button: "CLOSE", decoration: info.Type);
                break;
            case EVENT_POPUP_TYPE.END:
                Show(info.Title, info.Ribbon, picture,
                    new("<color=#{0:x6}>{1} is over!</color>\nThank you for joining event.", info.FontColor, new Phrase(info.Title)),
                    decoration: info.Type);
                break;
        }
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        offer?.Release();
        offer = null;
    }
}
