/*
 * Offers the bundle on an icon while it can be shown; a tap opens the popup with the default
 * ICON_TOUCH.
 */
namespace Zephra;

public sealed class IconEventOffer() : BaseIcon("icon_sale_christmas")
{
    public override bool CanActive() => EventManager.CanShowEventOffer();
    public override Task OnClick() => EventOfferPopup.Open();

    protected override string? Picture => EventManager.GetEventOfferIconName();
    protected override string Caption => Countdown(EventManager.GetRemainDate());
}
