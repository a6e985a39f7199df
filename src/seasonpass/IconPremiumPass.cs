namespace Zephra;

/// <summary>The season pass: how long the season still lasts, and how many prizes wait.</summary>
public sealed class IconPremiumPass() : BaseIcon("icon_premiumpass")
{
    public override bool CanActive() => PremiumPassManager.CanShowIcon;

    public override async Task OnClick()
    {
        if (!PremiumPassManager.HasSeasonChanged) await PremiumPassManager.OpenPopup();
        else
        {
            await PremiumPassManager.ProcessEndAndLoadNewSeason();
            if (PremiumPassManager.CanShowAlarmPopup) await PremiumPassManager.TellStart();
        }
    }

    protected override string Picture => PremiumPassTheme.Current.Icon;
    protected override string Caption =>
        PremiumPassManager.HasSeasonChanged ? $"{new Phrase("FINISHED")}" : Countdown(PremiumPassManager.GetTimeRemaining());

    /// <summary>The prizes of a season that has ended come by themselves with the next one.</summary>
    protected override int News =>
        PremiumPassManager.HasSeasonChanged ? 0 : PremiumPassManager.CurrentSeasonInfo?.ClaimableRewards.Count() ?? 0;
}
