namespace Zephra;

/// <summary>
/// Something that the player has bought for money. By its number he gets it in whichever of his games goes on, and once only. The balls are
/// those that it has unlocked, by their places in the list of all. What it ends is an offer or the like, by the key of its mark.
/// </summary>
public sealed record Purchase(string Number, string Item, Dictionary<string, int> Goods, int[]? Balls = null, string? Ends = null,
    bool IsTakenBack = false)
{
    public bool Has(string id) => !IsTakenBack && Goods.ContainsKey(id);
}
