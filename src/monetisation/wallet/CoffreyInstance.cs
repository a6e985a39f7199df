namespace Zephra;

/// <summary>Finds entries of the catalogue that the game ships.</summary>
public static class CoffreyInstance
{
    const string Resource = "CoffreyAsset.json";

    /// <summary>
    /// The catalogue. If its file is missing or damaged, an exception is thrown: with an empty catalogue, the player would lose everything
    /// that they own.
    /// </summary>
    public static CoffreyAsset catalogue => field ??=
        Json.Compact.TryRead(Resources.Text(Resource), out CoffreyAsset? read, out string error) ? read
        : throw new InvalidDataException($"{Resource} is missing or damaged: {error}");

    public static InventoryItem? GetInventoryItemByID(string id) => Array.Find(catalogue.inventoryItems, item => item.id == id);
    public static ShopItem? GetShopItemByID(string id) => Array.Find(catalogue.shopItems, item => item.id == id);

    /// <summary>Finds an item by its id in the store. The store uses the same id for the item's price.</summary>
    public static ShopItem? GetShopItemByProductID(string productId) =>
        Array.Find(catalogue.shopItems, item => item.productId == productId);

    public static ShopItem? GetShopItemByPriceID(string priceId) => GetShopItemByProductID(priceId);

    public static IReadOnlyList<string> GetChildProductIDs(string parentProductId) => GetShopItemByProductID(parentProductId) is { } parent
        ? [.. catalogue.shopItems.Where(item => item.parentId == parent.id).Select(item => item.productId)] : [];
}
