namespace Zephra;

/// Looks things up in the catalogue that the game comes with.
public static class CoffreyInstance
{
    public static CoffreyAsset catalogue { get; } = Json.Compact.Read<CoffreyAsset>(Resources.Text("CoffreyAsset.json")!)!;

    public static InventoryItem? GetInventoryItemByID(string id) => Array.Find(catalogue.inventoryItems, item => item.id == id);
    public static ShopItem? GetShopItemByID(string id) => Array.Find(catalogue.shopItems, item => item.id == id);
}
