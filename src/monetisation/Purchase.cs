namespace Zephra;

/// <summary>
/// Something that the player has bought for money. Its number makes sure that each of the player's saves gets it exactly once. `Balls` are
/// the positions of the balls that it has unlocked, in the list of all balls. `Ends` is the key under which an offer is saved as over, if
/// it ends with the purchase.
/// </summary>
public sealed record Purchase(string Number, string Item, Dictionary<string, int> Goods, int[]? Balls = null, string? Ends = null,
    bool IsTakenBack = false)
{
    public bool Has(string id) => !IsTakenBack && Goods.ContainsKey(id);
}
