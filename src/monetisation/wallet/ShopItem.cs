using System.Globalization;
using Newtonsoft.Json;

namespace Zephra;

/// <summary>Sold for money, or had for something that is done in the game.</summary>
public enum ItemType { Cash2Item, Action2Item }

/// <summary>Whether it can be bought again and again, once, or for a time.</summary>
public enum ProductType { Consumable, NonConsumable, Subscription }

/// <summary>Something that is sold or given as a whole, and what is in it.</summary>
public sealed record ShopItem
{
    static readonly PerWorld<HashSet<string>> offSale = new(static () => []);

    public string id = "";
    public string name = "";
    public string description = "";
    public ItemType type;
    public ProductType productType;

    /// <summary>In dollars, as "0.99".</summary>
    public string price = "";

    /// <summary>In percent.</summary>
    public int discount;

    public RewardInfo[] rewards = [];

    /// <summary>What the store calls it. An action that brings it is written as "button@object.message".</summary>
    public string productId { get => field != "" ? field : id; init; } = "";

    /// <summary>The item that this one is a part of.</summary>
    public string parentId = "";

    /// <summary>Whether the catalogue has it on sale.</summary>
    [JsonProperty("enabled")]
    public bool isOffered = true;

    /// <summary>What was taken off sale while the game runs is back with the next start.</summary>
    [JsonIgnore]
    public bool enabled
    {
        get => isOffered && !offSale.Value.Contains(id);
        set
        {
            if (value) offSale.Value.Remove(id);
            else offSale.Value.Add(id);
        }
    }

    /// <summary>On sale, and not something that the player has got for ever already.</summary>
    public bool IsSellable => enabled && (rewards is not [var first, ..] || Wallet.GetItemCount(first.itemId) is var owned
        && owned != InventoryItem.Infinite && (owned < 1 || productType == ProductType.Consumable));

    // ---- The price ----

    public float Price => float.Parse(price, CultureInfo.InvariantCulture);

    Kept<string> ToldPrice => new($"Qarth_SISP_{id}", "") { StaysHere = true };
    Kept<string> FirstPrice => new($"{id}_new_price", "") { StaysHere = true };

    /// <summary>
    /// As the store has said it, in the player's own money; else in dollars. Where it has said a mere number, its first price with a
    /// currency counts.
    /// </summary>
    public string PriceText => ToldPrice.Value is { Length: > 0 } told && told != price ? told
        : FirstPrice.Value is { Length: > 0 } first ? first
        : $"$ {price}";

    public void SetServerPrice(string text)
    {
        if (text != price && FirstPrice.Value == "") FirstPrice.Value = text;
        ToldPrice.Value = text;
    }

    // ---- The action ----

    public string GetBuyButtonName => type == ItemType.Cash2Item ? "buy" : Action.Button;
    public string GetActionTarget => type == ItemType.Cash2Item ? "buy" : Action.Target;
    public string GetActionMethod => type == ItemType.Cash2Item ? "buy" : Action.Method;

    (string Button, string Target, string Method) Action
    {
        get
        {
            if (productId.Split('@') is [var button, var order] && order.Split('.') is [var target, var method])
                return (button, target, method);
            Debugger.Error($"{id} is had for \"{productId}\", which is no \"button@object.message\"");
            return ("", "", "");
        }
    }
}
