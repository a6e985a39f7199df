/*
 * Puts the mega sale's remaining time under an icon that opens its popup when tapped.
 */
namespace Zephra;

public sealed class IconMegaSale() : BaseIcon("icon_megasale")
{
    public override bool CanActive() => MegaSaleManager.CanShow();
    public override Task OnClick() => MegaSalePopup.Open();

    protected override string Caption => Countdown(MegaSaleManager.GetRemainTime());
}
