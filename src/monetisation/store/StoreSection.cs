namespace Zephra;

/// <summary>An item in the shop's list.</summary>
public sealed class StoreSection : Component
{
    public StoreSection(string id, float width, float height, string sprite)
    {
        Item = CoffreyInstance.GetShopItemByID(id)!;
        new SceneObject(id, width, height) { new Picture(sprite) }.Add(this);
    }

    public ShopItem Item { get; }

    /// <summary>Whether the section may be shown now. Its item has to be on sale, too.</summary>
    public Func<bool> CanShow { private get; init; } = () => true;

    internal Action? Shown { private get; set; }

    /// <summary>
    /// The countdown of an offer that may end while the player looks at it. Once it has ended, the offer can't be chosen.
    /// </summary>
    internal Timer? Timer { private get; set; }

    /// <summary>
    /// The label with the price. It's updated whenever the section is shown, as the store may change the price while the game runs.
    /// </summary>
    internal Label? Price { private get; set; }

    /// <summary>The picture from which the rubies fly to the counter.</summary>
    public SceneObject? Rubies { get; internal set; }

    /// <summary>The picture and the title of a section for a single item. Null in all other sections.</summary>
    public Picture? Emblem { get; set; }
    public Label? Title { get; set; }

    /// <summary>The saved flag that marks the item as bought, for items that can only be bought once.</summary>
    public Kept<bool>? IsBought { get; init; }

    /// <summary>Opens the item's own popup, for items that have one. The parameter says where the player comes from.</summary>
    public Func<string, Task>? Open { get; init; }

    /// <summary>Raised when the player taps the button with the price.</summary>
    public event Action<StoreSection>? Chosen;

    /// <summary>Shows the section if its item is on sale. Returns whether the section is visible now.</summary>
    public bool TryShow()
    {
        Owner.Active = Item.IsSellable && CanShow();
        Price?.Text = ServerPriceGetter.GetPrice(Item);
        if (Owner.Active) Shown?.Invoke();
        return Owner.Active;
    }

    internal void Choose(SceneObject button)
    {
        if (Timer is not { HasEnded: true }) Chosen.Call(this);
    }
}
