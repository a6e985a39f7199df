namespace Zephra;

/// The player's place in the star league, after a level.
public sealed class StarLeagueRow(Label textRank) : Component
{
    public void Refresh()
    {
        Owner.Active = StarLeagueManager.CanShow;
        textRank.Say(new("Place {0}", StarLeagueManager.GetLastRankingRank));
    }

    /// The new place takes the old one's.
    public Tween SetRankingAnimation()
    {
        Refresh();
        return Owner.PunchScale(0.05f, 0.3f);
    }
}
