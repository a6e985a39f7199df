namespace Zephra;

/// <summary>Shows the player's place in the star league after a level.</summary>
public sealed class StarLeagueRow : Component
{
    readonly Label textRank;
    readonly bool isShort;

    public StarLeagueRow(Label textRank, bool isShort)
    {
        (this.textRank, this.isShort) = (textRank, isShort);
        textRank.Owner.Parent!.Add(this);
    }

    /// <summary>Shows the player's place. If they haven't joined, shows the league's name, or a dash in a short row.</summary>
    public void Refresh()
    {
        Owner.Active = StarLeagueManager.CanShow;
        if (StarLeagueManager.IsEnterRanking) Show(StarLeagueManager.GetLastRankingRank());
        else if (isShort) textRank.Text = "–";
        else textRank.Say("STAR LEAGUE");
    }

    void Show(int rank) => textRank.Text = $"#{rank}";

    public Task SetRankingAnimation(CancellationToken leaving)
    {
        int before = StarLeagueManager.GetLastRankingRank();
        StarLeagueManager.RefreshRanking();
        return RankRow.Climb(Owner, before, StarLeagueManager.GetLastRankingRank(), Show, leaving);
    }
}
