namespace Zephra;

/// The player's place in the star league, after a level.
public sealed class StarLeagueRow : Component
{
    readonly Label textRank;

    public StarLeagueRow(Label textRank)
    {
        this.textRank = textRank;
        textRank.Owner.Parent!.Add(this);
    }

    public void Refresh()
    {
        Owner.Active = StarLeagueManager.CanShow && StarLeagueManager.IsEnterRanking;
        Show(StarLeagueManager.GetLastRankingRank());
    }

    void Show(int rank) => textRank.Text = $"#{rank}";

    /// The player climbs from the old place to the new one.
    public Tween SetRankingAnimation()
    {
        int before = StarLeagueManager.GetLastRankingRank();
        StarLeagueManager.RefreshRanking();
        Tween.Count(before, StarLeagueManager.GetLastRankingRank(), 0.2f, Show).On(this);
        return Owner.PunchScale(0.05f, 0.3f);
    }
}
