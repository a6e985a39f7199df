namespace Zephra;

/// The player's balls by their positions in the list of all, and the one that he plays with.
public sealed class UserBallSkinData : BaseUserData
{
    public List<int>? ballSkinIndex = [];
    public string? currentBallName, ballParticleName;

    /// Which ball he has chosen is no reason to ask him anything.
    public override bool Equals(BaseUserData server) =>
        Equals(ballSkinIndex, ((UserBallSkinData)server).ballSkinIndex, nameof(ballSkinIndex));
}
