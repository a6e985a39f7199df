namespace Zephra;

/// <summary>
/// Shows that clearing the current level would complete a step of the season pass. Comes up when the player wants to give up.
/// </summary>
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
