namespace Zephra;

/// <summary>The balls that the player owns, by their positions in the list of all, and the one that's chosen.</summary>
public sealed class UserBallSkinData : BaseUserData
{
    internal const string Name = "ballskindata";

    [Compared] public List<int>? ballSkinIndex = [];
    public string? currentBallName, ballParticleName;

    internal override void Add(Purchase bought) => ballSkinIndex = [.. (ballSkinIndex ?? []).Union(bought.Balls ?? []).Order()];
}
