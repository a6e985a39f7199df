using System.Diagnostics.CodeAnalysis;

namespace Zephra;

/// <summary>Formats prices for the player.</summary>
public static class ServerPriceGetter
{
    /// <summary>
    /// Returns the price as the player sees it. If the store reports only a number without a currency, returns the first price with a
    /// currency that it has reported for this item. If there was none, the price is in dollars.
    /// </summary>
    [return: NotNullIfNotNull(nameof(shopItem))]
    public static string? GetPrice(ShopItem? shopItem)
    {
        if (shopItem == null) return null;
        var first = new Kept<string>($"{shopItem.id}_new_price", "") { StaysHere = true };
        string told = shopItem.GetPriceString();
        if (told == shopItem.price) return first.Value != "" ? first.Value : $"$ {told}";
        if (first.Value == "") first.Value = told;
        return told;
    }
}
