/*
 * Builds the sale popup from the running event's name, colours, pictures and last day, then passes
 * the bundle's id to the base class.
 */
namespace Zephra;

/// <summary>Sells the bundle of the event that runs now. The popup is built anew each time, since each event has its own colours.</summary>
public sealed class EventOfferPopup : OfferPopup
{
    const float SentenceHeight = 62;

    /// <summary>
    /// An event has to be running here, as the other constructor reads its fields at once.
    /// </summary>
    public EventOfferPopup() : this(EventManager.Running!) { }

    /// <summary>
    /// In the initializer, the left SentenceHeight is the base argument's member and the right one
    /// is the constant 62, which also sizes the text below.
    /// </summary>
    EventOfferPopup(EventInfo info) : base(info.OfferName, $"{EventManager.GetCoffreyWhere()}", "iap",
        new("", info.Ribbon, info.Tone.Base, info.Tone.Light, "")
        {
            SentenceHeight = SentenceHeight, SealY = 110, Remaining = EventManager.GetRemainDate, Holiday = info.Type,
        })
    {
        Hero.Picture(EventManager.GetEventLevelIconName(info.Type), 0, 58, 440, 206);
        Contents.Text("", 84, 606, 472, SentenceHeight, 22)
            .Say(new("<color=#{0:x6}>ONE TIME ONLY!</color>\nAvailable until <color=#{0:x6}>{1}!</color>", info.FontColor, info.LastDay));
    }

    protected override bool IsDestroyAfterClose => true;

    public static Task<bool> Open(How how = How.ICON_TOUCH)
    {
        // Only openings without a tap on the icon are reported to EventManager.
        if (how != How.ICON_TOUCH) EventManager.ShowEventOfferPopup();
        return Open<EventOfferPopup>(how);
    }

    protected override Kept<bool> IsBought => EventManager.IsOfferBought;

    protected override void Fill(object? param) => Offer(EventManager.EventOffer.id, param);
}
