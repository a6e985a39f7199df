namespace Zephra;

/// <summary>Leads to the star league. Shows the time until the ranking ends, and the player's place in it.</summary>
public sealed class IconStarLeague : BaseIcon
{
    readonly Label textRank;

    public IconStarLeague() : base("icon_starleague") => textRank = RankTag.Add(Owner);

    public override bool CanActive() => StarLeagueManager.CanShow;

    public override Task OnClick()
    {
        if (StarLeagueManager.CanShowPopup) StarLeagueManager.SetPopupIndex();
        return StarLeagueInvitation.ShowStarLeaguePopup();
    }

    protected override string Caption =>
        StarLeagueManager.IsFinished ? $"{new Phrase("Results")}" : Countdown(StarLeagueManager.GetRankingRemainTime());

    public override void Refresh()
    {
        base.Refresh();
        StarLeagueManager.RefreshRanking();
        RankTag.Show(textRank, StarLeagueManager.GetLastRankingRank());
    }
}
