namespace Zephra;

/// <summary>What there is to own.</summary>
public sealed class CoffreyAsset
{
    public InventoryItem[] inventoryItems = [];
    public ShopItem[] shopItems = [];
}
