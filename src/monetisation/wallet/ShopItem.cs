using System.Globalization;

namespace Zephra;

/// Something that is sold or given as a whole, and what is in it.
public sealed record ShopItem
{
    public sealed record Package(string itemId, int count)
    {
        /// Less than none never runs out.
        public int count { get; } = count < 0 ? InventoryItem.Infinite : count;
    }

    public string id = "";
    public string name = "";

    /// In dollars, as "0.99".
    public string price = "";

    /// In percent.
    public int discount;

    /// It's on sale.
    public bool enabled = true;

    public Package[] rewards = [];

    public float Price => float.Parse(price, CultureInfo.InvariantCulture);
    public string PriceText => $"$ {price}";
}
