/*
 * Opens the starter kit's popup from an icon without a countdown.
 */
namespace Zephra;

public sealed class IconStarterKit() : BaseIcon("icon_starterkit")
{
    public override bool CanActive() => StarterKitManager.CanShow();
    public override Task OnClick() => StarterKitPopup.Open();
}
