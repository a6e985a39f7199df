using Newtonsoft.Json;

namespace Zephra;

/// <summary>Whether the item is sold for money, or given for something that the player does.</summary>
public enum ItemType { Cash2Item, Action2Item }

/// <summary>Whether the price is money or an action.</summary>
public enum PriceType { Cash, Action }

/// <summary>Whether the item can be bought repeatedly, once, or for a time.</summary>
public enum ProductType { Consumable, NonConsumable, Subscription }

/// <summary>Something that is sold or given as a whole, and its contents.</summary>
public sealed record ShopItem
{
    static readonly PerRun<HashSet<string>> offSale = new(() => []);

    public string id = "";
    public string name = "";
    public string description = "";
    public ItemType type;
    public ProductType productType;

    /// <summary>The price in dollars, such as "0.99".</summary>
    public string price = "";

    /// <summary>The discount in percent.</summary>
    public int discount;

    public RewardInfo[] rewards = [];

    /// <summary>
    /// The item's id in the store. If the item is given for an action, this is the action instead, in the form "button@object.message".
    /// </summary>
    public string productId { get => field != "" ? field : id; init; } = "";

    /// <summary>The id of the item of which this one is a part.</summary>
    public string parentId = "";

    /// <summary>Whether the catalogue has the item on sale.</summary>
    [JsonProperty("enabled")]
    public bool isOffered = true;

    /// <summary>Whether the item is on sale now. One that was taken off sale while the game runs is back after the next start.</summary>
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

    /// <summary>Whether the first of the item's rewards is infinite.</summary>
    public bool IsInfinite
    {
        get
        {
            if (rewards.Length == 0) Debugger.Error($"{id}: rewards is not set");
            return rewards.Length > 0 && rewards[0].IsInfinite;
        }
    }

    /// <summary>Whether the player can buy the item now. An item that the player already owns permanently can't be bought again.</summary>
    public bool IsSellable
    {
        get
        {
            if (!enabled || rewards is not [var first, ..]) return enabled;
            int owned = Wallet.GetItemCount(first.itemId);
            return owned != InventoryItem.Infinite && (owned < 1 || consumable);
        }
    }

    // ---- The price ----

    public float Price => float.Parse(price);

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

    /// <summary>
    /// Returns the last price that the store has reported, in the player's currency. If there's none, returns the price in dollars.
    /// </summary>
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
            Debugger.Error($"{id}: the product id \"{productId}\" isn't of the form \"button@object.message\"");
            return ("", "", "");
        }
    }
}
