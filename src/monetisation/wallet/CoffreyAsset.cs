namespace Zephra;

/// <summary>The catalogue of everything that a player can own or buy.</summary>
public sealed class CoffreyAsset
{
    public InventoryItem[] inventoryItems = [];
    public ShopItem[] shopItems = [];
}
