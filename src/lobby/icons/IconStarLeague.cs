namespace Zephra;

/// The player's place in the star league; hidden while there is none.
public sealed class IconStarLeague(Label textRank) : Component
{
    public bool CanActive => StarLeagueManager.CanShow;

    public void Refresh()
    {
        Owner.Active = CanActive;
        textRank.Text = "";
    }

    public void OnClick() => PopupManager.Show("StarLeaguePopup");
}
