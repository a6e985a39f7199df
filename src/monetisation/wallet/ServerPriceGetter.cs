using System.Diagnostics.CodeAnalysis;

namespace Zephra;

/// <summary>The price that a player reads.</summary>
public static class ServerPriceGetter
{
    /// <summary>Where the store tells a mere number, the price that was shown first counts, for that has a currency.</summary>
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
