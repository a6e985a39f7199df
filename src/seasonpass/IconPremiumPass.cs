namespace Zephra;

/// <summary>The season pass: how long the season still lasts, and how many prizes wait.</summary>
public sealed class IconPremiumPass() : BaseIcon("icon_premiumpass")
{
    public override bool CanActive() => PremiumPassManager.CanShowIcon;

    /// <summary>Until the player has been told of its end, the icon is that of his last season.</summary>
    static bool HasEnded => PremiumPassManager.HasSeasonChanged;

    static SeasonInfo? Season => HasEnded ? PremiumPassManager.LastEndedSeason : PremiumPassManager.CurrentSeasonInfo;

    public override Task OnClick() => HasEnded ? PremiumPassManager.ProcessEndAndLoadNewSeason() : PremiumPassManager.OpenPopup();

    protected override string Picture => PremiumPassTheme.Of(Season).Icon;
    protected override string Caption => !HasEnded && PremiumPassManager.IsCurrentSeasonOngoing
        ? Countdown(PremiumPassManager.GetTimeRemaining()) : $"{new Phrase("FINISHED")}";

    /// <summary>Those of seasons that are over come by themselves.</summary>
    protected override int News => HasEnded ? 0 : Season?.ClaimableRewards.Count() ?? 0;
}
