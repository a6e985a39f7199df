namespace Zephra;

/// <summary>Leads to the season pass. Shows the time left in the season, and the number of rewards to claim.</summary>
public sealed class IconPremiumPass() : BaseIcon("icon_premiumpass")
{
    public override bool CanActive() => PremiumPassManager.CanShowIcon;

    /// <summary>
    /// Whether a season is over and the player still has to get its rewards or be told of its end. The icon has the look of that season
    /// meanwhile.
    /// </summary>
    static bool HasEnded => PremiumPassManager.HasSeasonChanged;

    static SeasonInfo? Season => HasEnded ? PremiumPassManager.LastEndedSeason : PremiumPassManager.CurrentSeasonInfo;

    public override Task OnClick() => HasEnded ? PremiumPassManager.ProcessEndAndLoadNewSeason() : PremiumPassManager.OpenPopup();

    protected override string Picture => PremiumPassTheme.Of(Season).Icon;
    protected override string Caption => !HasEnded && PremiumPassManager.IsCurrentSeasonOngoing
        ? Countdown(PremiumPassManager.GetTimeRemaining()) : $"{new Phrase("FINISHED")}";

    /// <summary>
    /// The number of rewards to claim. Rewards of ended seasons aren't counted: the lobby offers them without a tap on the icon.
    /// </summary>
    protected override int News => HasEnded ? 0 : Season?.ClaimableRewards.Count() ?? 0;
}
