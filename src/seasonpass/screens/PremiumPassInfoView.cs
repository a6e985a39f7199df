namespace Zephra;

/// <summary>Shows a player who wants to give up a level that clearing it would complete a step of the season pass.</summary>
public sealed class PremiumPassInfoView : BaseInfoView
{
    readonly PremiumPassProgressBar progressBar;

    public PremiumPassInfoView()
    {
        Owner.Picture(PremiumPassManager.GetCurrentPremiumpassEvent().Icon, 30, 12, 96, 96);
        progressBar = new(Owner, 140, 40, 260, 40);
    }

    public override string Question => "You will lose your badges!\nAre you sure you want to give up?";

    public override void SetInfo() => progressBar.ShowFull(PremiumPassManager.CurrentLockStep!);
    public override InfoViewOrder GetOrder() => InfoViewOrder.Second;
    public override int GetPriority() => 2;
    public override bool CanActive() => PremiumPassManager.CanCollectGame && PremiumPassManager.IsStepUpgradableIfClearThisGame;
}
