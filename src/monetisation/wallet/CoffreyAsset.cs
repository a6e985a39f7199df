namespace Zephra;

/// What there is to own.
public sealed class CoffreyAsset
{
    public InventoryItem[] inventoryItems = [];
    public ShopItem[] shopItems = [];
}
