namespace Zephra;

/// Something on sale in the shop's list, known by its shop item.
public sealed class StoreSection : Component
{
    public StoreSection(string id, float width, float height, string sprite)
    {
        Item = CoffreyInstance.GetShopItemByID(id)!;
        new SceneObject(id, width, height) { new Picture(sprite) }.Add(this);
    }

    public ShopItem Item { get; }

    /// Whether the shop's list can show it now.
    public Func<bool> CanShow { private get; init; } = static () => true;

    /// Can be seen from now on, if it's on sale. True then.
    public bool TryShow()
    {
        Owner.Active = Item.IsSellable && CanShow();
        Price?.Text = Item.PriceText;
        if (Owner.Active) Shown?.Invoke();
        return Owner.Active;
    }

    internal Action? Shown { private get; set; }

    /// The store may tell another price while the game runs.
    internal Label? Price { private get; set; }

    /// The rubies that are in it.
    public SceneObject? Rubies { get; internal set; }

    /// Set where picture and title follow something else than the catalogue.
    public Picture? Emblem { get; set; }
    public Label? Title { get; set; }

    /// Remembers that it was bought, where that ends the offer.
    public Action? Settle { get; init; }

    /// For what has a screen of its own: whether it was bought there. Told is where the player comes from.
    public Func<string, Task<bool>>? Open { get; init; }

    /// Raised when the player wants to buy it.
    public event Action<StoreSection>? Chosen;

    internal void Choose(SceneObject button) => Chosen.Call(this);
}
