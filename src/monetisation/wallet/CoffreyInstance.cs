namespace Zephra;

/// Looks things up in the catalogue that the game comes with.
public static class CoffreyInstance
{
    public static CoffreyAsset catalogue { get; } = Json.Compact.Read<CoffreyAsset>(Resources.Text("CoffreyAsset.json")!)!;

    /// What was taken off sale is back with the next start.
    static CoffreyInstance() => World.Emptied += static () => Array.ForEach(catalogue.shopItems, item => item.enabled = true);

    public static InventoryItem? GetInventoryItemByID(string id) => Array.Find(catalogue.inventoryItems, item => item.id == id);
    public static ShopItem? GetShopItemByID(string id) => Array.Find(catalogue.shopItems, item => item.id == id);
}
