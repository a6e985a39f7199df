/*
 * Shows the streak's medal and count on an icon that can be active only while MedalRushCount is
 * above 0.
 */
namespace Zephra;

/// The player's streak.
public sealed class IconMedalRush() : BaseIcon("image_medal_bronze")
{
    public override bool CanActive() => MedalRushManager.CanPlayEvent();
    public override Task OnClick() => PopupManager.ShowAsync("MedalRushPopup");

    protected override string Picture => MedalRushManager.MedalPicture;
    protected override string Caption => $"×{MedalRushManager.MedalRushCount}";
}
