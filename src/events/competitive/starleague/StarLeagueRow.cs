namespace Zephra;

/// <summary>The player's place in the star league, after a level.</summary>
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

    public Task SetRankingAnimation(CancellationToken leaving)
    {
        int before = StarLeagueManager.GetLastRankingRank();
        StarLeagueManager.RefreshRanking();
        return RankRow.Climb(Owner, before, StarLeagueManager.GetLastRankingRank(), Show, leaving);
    }
}
