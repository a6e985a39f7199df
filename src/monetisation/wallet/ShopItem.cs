using System.Globalization;
using Newtonsoft.Json;

namespace Zephra;

/// <summary>Sold for money, or had for something that is done in the game.</summary>
public enum ItemType { Cash2Item, Action2Item }

/// <summary>What it costs: money, or something that is done.</summary>
public enum PriceType { Cash, Action }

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

    public bool consumable => productType == ProductType.Consumable;

    /// <summary>Its first thing never runs out.</summary>
    public bool IsInfinite
    {
        get
        {
            if (rewards.Length == 0) Debugger.Error($"{id}: rewards is not set");
            return rewards.Length > 0 && rewards[0].IsInfinite;
        }
    }

    /// <summary>On sale, and not something that the player has got for ever already.</summary>
    public bool IsSellable => enabled && (rewards is not [var first, ..] || Wallet.GetItemCount(first.itemId) is var owned
        && owned != InventoryItem.Infinite && (owned < 1 || consumable));

    // ---- The price ----

    public float Price => float.Parse(price, CultureInfo.InvariantCulture);

    public bool IsCashPrice => type == ItemType.Cash2Item;
    public bool IsTangibleItem => IsCashPrice;
    public bool IsActionPrice => type == ItemType.Action2Item;
    public PriceType GetPriceType => IsCashPrice ? PriceType.Cash : PriceType.Action;

    public string GetPrice => price;
    public string GetPriceID => productId;
    public string GetProductID => productId;
    public string GetParentID => parentId;

    public string ServerPriceKey => $"Qarth_SISP_{id}";

    Kept<string> ServerPrice => new(ServerPriceKey, "") { StaysHere = true };

    /// <summary>As the store has said it last, in the player's own money; else in dollars.</summary>
    public string GetPriceString() => ServerPrice.Value is { Length: > 0 } told ? told : $"$ {price}";

    public void SetServerPrice(string text) => ServerPrice.Value = text;

    // ---- The action ----

    public string GetBuyButtonName => IsCashPrice ? "buy" : Action.Button;
    public string GetActionTarget => IsCashPrice ? "buy" : Action.Target;
    public string GetActionMethod => IsCashPrice ? "buy" : Action.Method;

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
