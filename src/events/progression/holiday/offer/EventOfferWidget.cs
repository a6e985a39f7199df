namespace Zephra;

/// <summary>A panel that sells the event's bundle. It's hidden when the bundle can't be bought.</summary>
public sealed class EventOfferWidget : Component
{
    public const float Width = 612, Height = 196;

    const float WellWidth = 70, WellHeight = 60, IconSize = 54;

    readonly CoinBar coinBar;
    readonly Tone price;
    ChanceInfoLogger? chance;

    /// <summary>
    /// Adds the panel to a screen. `price` is the colour of the price button, which is green on screens where it's the only large button.
    /// </summary>
    public EventOfferWidget(SceneObject on, float x, float y, CoinBar coinBar, Tone price)
    {
        (this.coinBar, this.price) = (coinBar, price);
        on.Put(new(nameof(EventOfferWidget)) { this }, x, y, Width, Height);
        Owner.Active = false;
    }

    /// <summary>
    /// Whether the panel is in the shop. There it shows how long the event lasts. Elsewhere it shows a note that purchases cost no real
    /// money: the shop has one such note for all its offers.
    /// </summary>
    public bool IsInShop { get; init; }

    /// <summary>
    /// Called after a purchase instead of <see cref="Init"/>, on screens where the purchase changes more than this panel.
    /// </summary>
    public Action? Refresh { private get; init; }

    /// <summary>
    /// Shows the offer, or hides the panel if there's none. Called whenever the panel's screen opens, and whenever the offer may have
    /// ended.
    /// </summary>
    public void Init()
    {
        Release();
        Owner.Active = EventManager.CanShowEventOffer();
        if (!Owner.Active) return;
        chance = new($"{EventManager.GetCoffreyWhere()}", How.EVENT_EXPOSURE);
        Show(EventManager.Running!, EventManager.EventOffer);
    }

    /// <summary>
    /// Logs that the player doesn't see this offer any more, unless its end is logged already. Called when the panel's screen closes.
    /// </summary>
    public void Release()
    {
        chance?.EndProcessWith("");
        chance = null;
    }

    void Show(EventInfo info, ShopItem item)
    {
        Owner.Clear();
        float inset = IsInShop ? 12 : 0; // the shop's other offers have this margin
        Owner.Panel(info.Picture("box"), 0, 0, Width, Height);
        Owner.Text(info.OfferName, 26, 4, IsInShop ? 330 : 480, 44, 25, info.Tone, align: 0);
        if (IsInShop) Owner.Countdown(368, 6).CountDown(EventManager.GetRemainDate, Init);
        var element = EventManager.GetEventBundleUIElement();
        var coins = Owner.Picture(element.spriteName, 25 + inset, 52, 133, 112);
        Owner.Panel("ui_pill", 42 + inset, 148, 100, 34).Text("", 6, 0, 88, 33, 21, Tone.Ink).SetNumber(element.rubyCount);
        for (int i = 0; i < item.Things.Length; i++)
        {
            var well = Owner.Panel("ui_well", 170 + inset + i % 2 * 76, 56 + i / 2 * 66, WellWidth, WellHeight);
            well.Picture(item.Things[i].Picture, 3, 1, IconSize, IconSize);
            well.Text("", 4, 34, WellWidth - 8, 30, 18, Tone.Ink, align: 1).Text = $"×{item.Things[i].count}";
        }
        var (width, height) = IsInShop ? (242, 92) : (250, 82);
        var buy = Owner.Button("btnBuy", "", 338 + inset, 72, width, height, 40, price, _ => Buy(coins.Owner).Forget());
        buy.ShowPrice(item, size: 40);
        if (!IsInShop) Owner.PlayMoneyNote(330, 156, 266, 15).Color = Tone.SecondText;
        Owner.Seal(574, 32, 86).Say(new("{0}%\nOFF", element.badgePercent));
    }

    async Task Buy(SceneObject coins)
    {
        KzSoundHelper.Play("btn");
        await EventManager.BuyEventOffer(coinBar, coins.WorldPosition, chance);
        (Refresh ?? Init)();
    }
}
