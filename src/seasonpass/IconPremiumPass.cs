namespace Zephra;

/// <summary>The season pass: how long the season still lasts, and how many prizes wait.</summary>
public sealed class IconPremiumPass() : BaseIcon("icon_premiumpass")
{
    public override bool CanActive() => PremiumPassManager.CanShowIcon;

    public override Task OnClick() =>
        PremiumPassManager.HasSeasonChanged ? PremiumPassManager.ProcessEndAndLoadNewSeason() : PremiumPassManager.OpenPopup();

    protected override string Picture => PremiumPassManager.GetCurrentPremiumpassEvent().Icon;
    protected override string Caption => PremiumPassManager.IsCurrentSeasonOngoing
        ? Countdown(PremiumPassManager.GetTimeRemaining()) : $"{new Phrase("FINISHED")}";

    /// <summary>Those of seasons that are over come by themselves.</summary>
    protected override int News => PremiumPassManager.CurrentSeasonInfo?.ClaimableRewards.Count() ?? 0;
}
