namespace Zephra;

/// <summary>Leads to the player's balls, as soon as he has more than the plain one to choose from.</summary>
public sealed class IconStarQuest() : BaseIcon("icon_starquest")
{
    public override bool CanActive() => BallSkins.HasChoice;
    public override Task OnClick() => StarQuestPopup.Open();

    protected override string Caption => $"{new Phrase(BallSkins.HasClaimable ? "CLAIM" : "Balls")}";
    protected override int News => BallSkins.Claimable.Count();
}
