namespace Zephra;

/// <summary>
/// Something that the player has bought for money. By its number he gets it in whichever of his games goes on, and once only. A pass is
/// that of a season.
/// </summary>
public sealed record Purchase(string Number, string Item, Dictionary<string, int> Goods, int Season = 0, bool IsTakenBack = false)
{
    public bool Has(string id) => !IsTakenBack && Goods.ContainsKey(id);
}
