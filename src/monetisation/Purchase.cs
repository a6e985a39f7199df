namespace Zephra;

/// <summary>
/// Something that the player has bought for money. By its number it's added to each of his saves, and to none twice. The balls are those
/// that it has unlocked, by their positions in the list of all. `Ends` is the key of an offer that is over with the purchase.
/// </summary>
public sealed record Purchase(string Number, string Item, Dictionary<string, int> Goods, int[]? Balls = null, string? Ends = null,
    bool IsTakenBack = false)
{
    public bool Has(string id) => !IsTakenBack && Goods.ContainsKey(id);
}
