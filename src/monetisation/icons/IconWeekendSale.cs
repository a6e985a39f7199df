/*
 * Opens the weekend sale's popup from an icon whose caption counts down the time left.
 */
namespace Zephra;

public sealed class IconWeekendSale() : BaseIcon("icon_weekendsale")
{
    public override bool CanActive() => WeekendSaleManager.CanShow();
    public override Task OnClick() => WeekendSalePopup.Open();

    protected override string Caption => Countdown(WeekendSaleManager.GetRemainTime());
}
