namespace Zephra;

/// <summary>Leads to the balls that stars have earned, until they are fetched.</summary>
public sealed class IconStarQuest() : BaseIcon("icon_starquest")
{
    public override bool CanActive() => BallSkins.HasClaimable;
    public override Task OnClick() => StarQuestPopup.Open();

    protected override string Caption => $"{new Phrase("CLAIM")}";
    protected override int News => BallSkins.Claimable.Count();
}
