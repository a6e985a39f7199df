namespace Zephra;

/// The player's place in the star league, after a level.
public sealed class StarLeagueRow : Component
{
    readonly Label textRank;
    readonly bool isShort;

    public StarLeagueRow(Label textRank, bool isShort)
    {
        (this.textRank, this.isShort) = (textRank, isShort);
        textRank.Owner.Parent!.Add(this);
    }

    public void Refresh()
    {
        Owner.Active = StarLeagueManager.CanShow && StarLeagueManager.IsEnterRanking;
        Show(StarLeagueManager.GetLastRankingRank());
    }

    void Show(int rank)
    {
        if (isShort) textRank.Text = $"#{rank}";
        else textRank.Say(new("Place {0}", rank));
    }

    /// The player climbs from the old place to the new one.
    public Tween SetRankingAnimation()
    {
        int before = StarLeagueManager.GetLastRankingRank();
        StarLeagueManager.RefreshRanking();
        Tween.Count(before, StarLeagueManager.GetLastRankingRank(), 0.2f, Show).On(this);
        return Owner.PunchScale(0.05f, 0.3f);
    }
}
