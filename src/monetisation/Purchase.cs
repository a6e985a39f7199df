namespace Zephra;

/// <summary>
/// Something that the player has bought for money. By its number he gets it in whichever of his games goes on, and once only. A pass is
/// that of a season. What the game remembers of it comes along, say that an offer is over.
/// </summary>
public sealed record Purchase(string Number, string Item, Dictionary<string, int> Goods, int Season = 0, bool IsTakenBack = false,
    Dictionary<string, object>? Remembered = null)
{
    public bool Has(string id) => !IsTakenBack && Goods.ContainsKey(id);
}
