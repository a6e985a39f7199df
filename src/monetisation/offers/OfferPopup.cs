using SkiaSharp;

namespace Zephra;

/// <summary>
/// The base of popups with an offer: its picture above a card with the contents and the price. The answer is whether the player has bought
/// the offer, here or in the shop.
/// </summary>
public abstract class OfferPopup : BasePopupHandler<bool>
{
    const float CardTop = 338, CardHeight = 438, SentenceTop = 610;

    /// <summary>The height by which a countdown moves everything below it down, in canvas units.</summary>
    const float CountdownHeight = 50;

    const float WellsWidth = 448, WellHeight = 112, WellGap = 8, IconSize = 77;

    readonly string where, source;
    readonly OfferLook look;
    readonly CoinBar coinBar;
    readonly Label seal, sentence;
    readonly Button btnBuy;
    readonly Timer timer;
    readonly SceneObject around, goods, noAds;
    ShopItem item = null!;
    SceneObject? ruby;
    ChanceInfoLogger? chance;

    /// <summary>Builds the popup. The parameter `where` is a name of COFFREY_WHERE, and `source` the name for analytics.</summary>
    protected OfferPopup(string title, string where, string source, OfferLook look)
    {
        (this.where, this.source, this.look) = (where, source, look);
        float down = look.Remaining == null ? 0 : CountdownHeight;
        var body = Look.Popup(this);
        body.Light(look.Glow, look.Rays, 226, hasRays: look.HasRays);
        around = body.Put(new("around"), 0, 0, Canvas.Width, Canvas.Height);
        coinBar = new(body.Counter("icon_ruby", 436, 28, tapped: _ => Press(VisitShop)));
        float height = CardHeight + look.SentenceHeight;
        body.Card(CardTop, height + down, title, look.TitleSize, tone: look.Ribbon);
        Decoration.HolidayCard(body, CardTop, CardTop + height + down, () => look.Holiday);
        body.CloseButton(CardTop, _ => Answer());
        Hero = body.Put(new("hero"), 100, 55, 440, 264);
        if (look.Picture != "") Hero.Picture($"img_offer_{look.Picture}", 0, 0, 440, 264);
        seal = body.Seal(look.SealX, look.SealY);
        timer = body.Countdown(243, 411, 154);
        timer.Owner.Active = look.Remaining != null;

        Contents = body.Put(new("contents"), 0, down, Canvas.Width, Canvas.Height);
        goods = Contents.Put(new("goods"), 0, 0, Canvas.Width, Canvas.Height);
        sentence = Contents.Text("", 84, SentenceTop, 472, look.SentenceHeight, 22);
        sentence.Color = Tone.SecondText;
        btnBuy = Contents.MainButton("btnBuy", "", CardTop + height - 160, _ => Press(Buy));
        Decoration.SnowOnButton(btnBuy, () => look.Holiday == EVENT_TYPE.CHRISTMAS);
        Contents.PlayMoneyNote(0, CardTop + height + 14, Canvas.Width);
        noAds = Contents.NoAdsNote(CardTop + height + 66);
    }

    /// <summary>The parent for pictures of the offer. It stands on the card's ribbon.</summary>
    protected SceneObject Hero { get; }

    /// <summary>
    /// The parent for everything on the card. If there's a countdown, this parent is moved down as a whole, so positions on it are always
    /// the same.
    /// </summary>
    protected SceneObject Contents { get; }

    /// <summary>
    /// Puts small pictures around the offer's own one. X and Y are their centres. The colours are used one after the other.
    /// </summary>
    protected void Scatter(string sprite, SKColor[] colors, params (float X, float Y, float Width, float Angle)[] places)
    {
        for (int i = 0; i < places.Length; i++)
        {
            var (x, y, width, angle) = places[i];
            var bit = around.Picture(sprite, x, y, 0, 0);
            bit.FitSize(width / bit.Sprite!.Native.X);
            bit.Color = colors[i % colors.Length];
            bit.Owner.Rotation = angle;
        }
    }

    protected void Scatter(string sprite, params (float X, float Y, float Width, float Angle)[] places) =>
        Scatter(sprite, [SKColors.White], places);

    /// <summary>The saved flag that marks the offer as bought, for offers that can only be bought once.</summary>
    protected virtual Kept<bool>? IsBought => null;

    /// <summary>Makes other changes that belong to the purchase. They're saved together with the items.</summary>
    protected virtual void ApplyPurchase() { }

    /// <summary>Called when the player leaves the offer without buying it.</summary>
    protected virtual void Decline() { }

    protected virtual int GetSalePercent(ShopItem item) => item.discount;

    /// <summary>Shows the items that the player has bought.</summary>
    protected virtual Task Deliver() => ruby == null ? Task.CompletedTask : coinBar.DrawCoinWithEffect(ruby.WorldPosition);

    /// <summary>
    /// Fills the popup with an offer. The parameter can be a <see cref="How"/> that says how the player has come here; otherwise they have
    /// tapped an icon.
    /// </summary>
    protected void Offer(string shopItem, object? param)
    {
        item = CoffreyInstance.GetShopItemByID(shopItem)!;
        bool canVisitShop = coinBar.Get<Button>()!.Interactable = !PopupManager.IsOpen(nameof(StorePopup));
        coinBar.ShowPlus(canVisitShop);
        chance = new(where, param is How how ? how : How.ICON_TOUCH);
        if (look.Remaining is { } remaining) timer.CountDown(ServerTimeManager.Now + remaining(), ShowButton);
        ShowButton();
        if (look.Sentence != "") sentence.Say(new(look.Sentence, ServerPriceGetter.GetPrice(item)));
        int discount = GetSalePercent(item);
        seal.Owner.Parent!.Find("img_sale_seal")!.Active = discount > 0;
        if (discount > 0) seal.Say(new("{0}%\nOFF", discount));
        ShowNoAds();
        ShowGoods();
    }

    /// <summary>Shows the price on the button, which is grey once the offer has ended.</summary>
    void ShowButton()
    {
        btnBuy.ShowPrice(item);
        if (look.Button is { } text) btnBuy.Caption.Say(text);
        btnBuy.Interactable &= !timer.HasEnded;
    }

    void ShowNoAds() => noAds.Active = PurchaseManager.GetBuyCount() == 0 && item.Coins > 0;

    void ShowGoods()
    {
        goods.Clear();
        if (item.Coins == 0) return;
        goods.Rubies(406).SetNumber(item.Coins);
        ruby = goods.Find("icon_ruby");
        var things = item.Things;
        float width = (WellsWidth + WellGap) / things.Length - WellGap;
        for (int i = 0; i < things.Length; i++)
        {
            var well = goods.Panel("ui_well", 96 + i * (width + WellGap), 488, width, WellHeight);
            well.Picture(things[i].Picture, (width - IconSize) / 2, 5, IconSize, IconSize);
            well.Text("", 0, 78, width, 32, 23).Text = $"×{things[i].count}";
        }
    }

    // ---- Buttons ----

    async Task Buy()
    {
        if (timer.HasEnded || !PurchaseManager.Buy(item.id, where, source, chance, IsBought, ApplyPurchase))
        {
            ShowButton();
            return;
        }
        timer.StopTimer();
        await Deliver();
        ClosePopup(true);
    }

    /// <summary>
    /// Opens the shop, which may sell the same offer. If the player buys it there, this popup closes: they aren't asked to pay again.
    /// </summary>
    async Task VisitShop()
    {
        int before = TimesBought;
        await StorePopup.Open();
        ShowNoAds();
        if (TimesBought > before) ClosePopup(true);
    }

    /// <summary>
    /// How often the player has bought the item, by itself or as a part of another purchase. For example, a player's first purchase always
    /// removes the ads, too.
    /// </summary>
    int TimesBought => PurchaseManager.Bought.Count(bought => bought.Item == item.id || bought.Goods.ContainsKey(item.id));

    protected override void ClosePopup(bool isBought = false)
    {
        if (!isBought) Decline();
        base.ClosePopup(isBought);
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
        chance?.EndProcessWith("");
        chance = null;
    }
}
