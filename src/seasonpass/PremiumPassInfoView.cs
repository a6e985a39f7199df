namespace Zephra;

/// The step of the season pass that a clear of this level would complete. There's no season to show yet.
public sealed class PremiumPassInfoView : BaseInfoView
{
    public PremiumPassInfoView()
    {
        Owner.Picture("icon_premiumpass", 40, 12, 96, 96);
        Owner.Bar(146, 40, 240, 40).Rate = 1;
    }

    public override void SetInfo() { }
    public override InfoViewOrder GetOrder() => InfoViewOrder.Second;
    public override int GetPriority() => 2;
    public override bool CanActive() => PremiumPassManager.CanCollectGame && PremiumPassManager.IsStepUpgradableIfClearThisGame;
}
