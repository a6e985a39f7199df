namespace Zephra;

/// What there is to own and to buy.
public sealed class CoffreyAsset
{
    public InventoryItem[] inventoryItems = [];
}
