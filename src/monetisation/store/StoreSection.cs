namespace Zephra;

/// <summary>One item of the catalogue in the shop's list.</summary>
public sealed class StoreSection : Component
{
    public StoreSection(string id, float width, float height, string sprite)
    {
        Item = CoffreyInstance.GetShopItemByID(id)!;
        new SceneObject(id, width, height) { new Picture(sprite) }.Add(this);
    }

    public ShopItem Item { get; }

    /// <summary>Whether the shop's list can show it now.</summary>
    public Func<bool> CanShow { private get; init; } = static () => true;

    /// <summary>Shows the section if its item is on sale, else hides it. Returns whether it's visible.</summary>
    public bool TryShow()
    {
        Owner.Active = Item.IsSellable && CanShow();
        Price?.Text = ServerPriceGetter.GetPrice(Item);
        if (Owner.Active) Shown?.Invoke();
        return Owner.Active;
    }

    internal Action? Shown { private get; set; }

    /// <summary>Counts down to the end of the offer. Null if it has no end.</summary>
    internal Timer? Timer { private get; set; }

    /// <summary>The label with the price, which the store can change while the game runs.</summary>
    internal Label? Price { private get; set; }

    /// <summary>The picture of the rubies in the item, from which they fly to the counter. Null if it has none.</summary>
    public SceneObject? Rubies { get; internal set; }

    /// <summary>The section's picture, which the season pass changes with each season. Null if the section has none.</summary>
    public Picture? Emblem { get; set; }
    public Label? Title { get; set; }

    /// <summary>The mark that the player has bought the item. Null if he can buy it again and again.</summary>
    public Kept<bool>? IsBought { get; init; }

    /// <summary>
    /// Opens the item's own screen, instead of selling the item at once. The parameter is the place from which the player comes, for the
    /// business log.
    /// </summary>
    public Func<string, Task>? Open { get; init; }

    /// <summary>Raised when the player presses the section's button.</summary>
    public event Action<StoreSection>? Chosen;

    internal void Choose(SceneObject button)
    {
        if (Timer is not { HasEnded: true }) Chosen.Call(this);
    }
}
