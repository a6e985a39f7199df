namespace Zephra;

/// <summary>Something on sale in the shop's list, known by its shop item.</summary>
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

    /// <summary>Can be seen from now on, if it's on sale. True then.</summary>
    public bool TryShow()
    {
        Owner.Active = Item.IsSellable && CanShow();
        Price?.Text = ServerPriceGetter.GetPrice(Item);
        if (Owner.Active) Shown?.Invoke();
        return Owner.Active;
    }

    internal Action? Shown { private get; set; }

    /// <summary>Set where it ends before the player's eyes.</summary>
    internal Timer? Timer { private get; set; }

    /// <summary>The store may tell another price while the game runs.</summary>
    internal Label? Price { private get; set; }

    /// <summary>The rubies that are in it.</summary>
    public SceneObject? Rubies { get; internal set; }

    /// <summary>Set where picture and title follow something else than the catalogue.</summary>
    public Picture? Emblem { get; set; }
    public Label? Title { get; set; }

    /// <summary>Set where it's bought only once.</summary>
    public Kept<bool>? IsBought { get; init; }

    /// <summary>For what has a screen of its own, which is told where the player comes from.</summary>
    public Func<string, Task>? Open { get; init; }

    /// <summary>Raised when the player wants to buy it.</summary>
    public event Action<StoreSection>? Chosen;

    internal void Choose(SceneObject button)
    {
        if (Timer is not { HasEnded: true }) Chosen.Call(this);
    }
}
