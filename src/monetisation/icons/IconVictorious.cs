/*
 * Opens the victorious bundle's popup from an icon whose caption counts down its manager's
 * remaining time.
 */
namespace Zephra;

public sealed class IconVictorious() : BaseIcon("icon_victorious")
{
    public override bool CanActive() => VictoriousBundleManager.CanShowIcon();
    public override Task OnClick() => VictoriousBundlePopup.Open();

    protected override string Caption => Countdown(VictoriousBundleManager.GetRemainTime());
}
