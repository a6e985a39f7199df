namespace Zephra;

/// <summary>
/// The shop's list, in the lobby as in the popup. Outside of the lobby, it only shows the best offers until the player asks for more.
/// </summary>
public sealed class StoreRoot : Component
{
    const float HeaderHeight = 104, Width = 612, SaleHeight = 216, BundleHeight = 150, BannerHeight = 104, Margin = 14, Gap = 12;

    /// <summary>The number of offers and of ruby packs in a short list.</summary>
    const int MaxOffers = 2, MaxPacks = 2;

    static readonly (string Id, string Head, Tone Tone)[] bundleLooks =
    [
        ("blastbundle", "azure", Tone.Azure), ("crushbundle", "pink", Tone.Pink), ("newbrickbundle", "green", Tone.Emerald),
        ("superbundle", "red", Tone.Vermilion), ("legendarybundle", "gold", Tone.Gold),
    ];

    static readonly int[] packSizes = [50, 120, 275, 575, 1250, 3200];

    readonly StoreSection[] bundles =
        [.. bundleLooks.Select(look => new StoreSection(look.Id, Width, BundleHeight, $"ui_head_{look.Head}").Bundle(look.Tone))];

    readonly StoreSection[] packs = [.. packSizes.Select(size => new StoreSection($"gems{size}", 196, 206, "ui_row").Pack())];

    readonly StoreSection[] extras =
    [
        new StoreSection(PurchaseManager.AdsFree, Width, BannerHeight, "img_board_yellow")
        {
            CanShow = () => PurchaseManager.GetBuyCount() == 0,
        }.Banner("img_noads_l"),
        new StoreSection("newunlockballs", Width, BannerHeight, "img_board_yellow")
        {
            CanShow = () => BallSkinBundlePopup.IsOpen && !PopupManager.IsOpen(nameof(BallSkinBundlePopup)),
            Open = BuyBalls,
        }.Banner("icon_allballs"),
    ];

    /// <summary>
    /// The offers that may be at the top of the list, in order. `TryShow` shows one if it's on sale, and returns whether it is.
    /// </summary>
    readonly (SceneObject Part, Func<bool> TryShow)[] offers;

    readonly CoinBar coinBar;
    readonly Picture passPicture, passPattern;
    readonly Label passTitle;
    readonly SceneObject sections = new("sections", Canvas.Width) { Pivot = new(0.5f, 1), Anchors = Anchors.TopCenter };
    readonly SceneObject note = new("note", Width, 28), packRows = new("packs", Width), btnMore = new("more", Width, 92);
    readonly ScrollView scroll;
    string where = "";
    ChanceInfoLogger? chance;
    bool isMore;

    /// <summary>
    /// Fills a screen with the list. `bottom` is the height that is covered at the lower edge of the screen, in canvas units: the end of
    /// the list can be scrolled above it. Rubies that the player buys fly to the counter.
    /// </summary>
    public StoreRoot(SceneObject screen, CoinBar coinBar, float bottom)
    {
        this.coinBar = coinBar;
        var pass = new StoreSection(PremiumPassManager.BundleId, Width, BannerHeight, "img_board_yellow")
        {
            CanShow = () => PremiumPassManager.CanShowStoreWidget, Open = where => PremiumPassManager.ShowPurchaseFlow(where),
        }.Banner("icon_premiumpass");
        passPicture = pass.Emblem!;
        passTitle = pass.Title!;
        var background = pass.Owner.Put(new("background") { new Clip(16) }, 6, 6, Width - 12, BannerHeight - 16);
        background.SiblingIndex = 0;
        passPattern = background.Picture(PremiumPassTheme.Summer.Pattern, 0, -60, 640, 800);
        var holiday = new EventOfferWidget(sections, 0, 0, coinBar, Tone.Azure) { IsInShop = true, Refresh = SetItems };
        offers =
        [
            Offer(new StoreSection("megasale", Width, SaleHeight, "ui_head_violet")
            {
                CanShow = MegaSaleManager.CanShow, IsBought = MegaSaleManager.isBought,
            }.Sale(Tone.Violet, MegaSaleManager.GetRemainTime, isBest: true)),
            Offer(pass),
            Offer(new StoreSection(StarterKitManager.Kit, Width, SaleHeight, "ui_head_green")
            {
                CanShow = StarterKitManager.CanShow, IsBought = StarterKitManager.isBought,
            }.Sale(Tone.Emerald)),
            (holiday.Owner, () =>
            {
                holiday.Init();
                return holiday.Owner.Active;
            }),
            Offer(new StoreSection("newweekendsale", Width, SaleHeight, "ui_head_gold")
            {
                CanShow = WeekendSaleManager.CanShow, IsBought = WeekendSaleManager.isBought,
            }.Sale(Tone.Gold, WeekendSaleManager.GetRemainTime)),
            Offer(new StoreSection("specialoffer", Width, SaleHeight, "ui_head_pink")
            {
                CanShow = () => SpecialOfferPopup.IsSale, IsBought = SpecialOfferPopup.isBought,
            }.Sale(Tone.Pink)),
        ];
        note.Text("Any purchase removes ads", 0, 0, Width, 28, 20).Color = new(0xFFE4DAFF);
        packRows.Add(new Grid(3, Gap, Gap) { FitHeight = true });
        btnMore.Button("btnMore", "MORE OFFERS", 132, 6, 348, 80, 29, Tone.Azure, _ => ShowMore());
        foreach (var pack in packs) packRows.Add(pack.Owner);
        foreach (var part in InOrder(bundles)) sections.Add(part);
        foreach (var section in bundles.Concat(packs).Concat(extras)) section.Chosen += Choose;

        sections.Add(new Column(Gap) { FitHeight = true, Padding = new(Margin, Margin, Margin, Margin + bottom) });
        scroll = new(sections);
        screen.Put(new("list") { scroll, new Clip(), sections }, 0, HeaderHeight, Canvas.Width, Canvas.Height - HeaderHeight);
        screen.Header("SHOP");
        screen.PlayMoneyNote(98, 74, 322, 17);
        screen.Add(this);

        (SceneObject, Func<bool>) Offer(StoreSection section)
        {
            section.Chosen += Choose;
            return (section.Owner, section.TryShow);
        }
    }

    IEnumerable<SceneObject> InOrder(IEnumerable<StoreSection> bundles) =>
        [.. offers.Select(offer => offer.Part), .. Objects(bundles), note, packRows, .. Objects(extras), btnMore];

    static IEnumerable<SceneObject> Objects(IEnumerable<StoreSection> sections) => sections.Select(section => section.Owner);

    // ---- The list ----

    /// <summary>Prepares the list for a player who opens the shop. In the lobby, all offers are shown at once.</summary>
    public void Init(bool isInLobby, How how)
    {
        isMore = isInLobby;
        where = isInLobby ? nameof(COFFREY_WHERE.shop) : nameof(COFFREY_WHERE.shop_popup);
        SetChanceInfoLogger(how);
        var theme = PremiumPassManager.GetCurrentPremiumpassEvent();
        passPicture.Name = theme.Icon;
        passPattern.Owner.Active = !theme.IsPlain;
        if (!theme.IsPlain) (passPattern.Name, passPattern.Color) = (theme.Pattern, theme.Title.WithAlpha(theme.PatternAlpha));
        passTitle.Say(theme.TitleText);
        SetItems();
        scroll.Rate = new(0, 1);
    }

    /// <summary>Begins to log what the player does with the offers that they see.</summary>
    public void SetChanceInfoLogger(How how)
    {
        ReleaseChanceInfoLogger();
        chance = new(where, how);
    }

    public void ReleaseChanceInfoLogger()
    {
        chance?.EndProcessWith("");
        chance = null;
    }

    void ShowMore()
    {
        KzSoundHelper.Play("btn");
        isMore = true;
        SetItems();
    }

    /// <summary>Shows the parts that are on sale now. Players who have bought something before see the larger bundles first.</summary>
    public void SetItems()
    {
        bool isCustomer = PurchaseManager.GetBuyCount() > 0;
        StoreSection[] offered = isMore ? bundles : bundles[..MaxOffers];
        if (isCustomer) offered = [.. offered.Reverse()];
        int i = 0;
        foreach (var part in InOrder([.. offered, .. bundles.Except(offered)])) part.SiblingIndex = i++;

        foreach (var part in sections.Children.Concat(packRows.Children)) part.Active = false;
        int room = isMore ? int.MaxValue : MaxOffers;
        foreach (var tryShow in offers.Select(offer => offer.TryShow).Concat(offered.Select(bundle => (Func<bool>)bundle.TryShow)))
            if (room > 0 && tryShow()) room--;
        foreach (var pack in isMore ? packs : packs[..MaxPacks]) pack.TryShow();
        if (isMore) Array.ForEach(extras, extra => extra.TryShow());
        note.Active = !isCustomer;
        packRows.Active = true;
        btnMore.Active = !isMore;
        scroll.Enabled = isMore;
    }

    // ---- Buying ----

    void Choose(StoreSection section) => Buy(section).Forget();

    async Task Buy(StoreSection section)
    {
        KzSoundHelper.Play("btn");
        if (section.Open is { } open)
        {
            await open(where);
            SetItems();
            return;
        }
        if (!PurchaseManager.Buy(section.Item.id, where, chance: chance, ends: section.IsBought)) return;
        chance = new(where, How.ICON_TOUCH, isRepeat: true);
        if (bundles.Contains(section)) LogBundle(section.Item.id);
        if (section.Rubies is { } rubies) await coinBar.DrawCoinWithEffect(rubies.WorldCenter);
        SetItems();
    }

    /// <summary>
    /// Reports a bought bundle to the attribution service, which finds out which ad campaigns bring loyal players. The super bundle is also
    /// reported to Firebase.
    /// </summary>
    static void LogBundle(string id)
    {
        AppsFlyerLogger.SendEvent(id == "superbundle" ? $"af_{id}" : id);
        if (id == "superbundle") AnalyticsHelper.LogEvent($"fb_{id}", ANALYTICS_TYPE.FIREBASE);
    }

    /// <summary>Sells all balls. A player who has bought them can choose one at once.</summary>
    static async Task BuyBalls(string where)
    {
        await BallSkinBundlePopup.Open();
        if (!BallSkinBundlePopup.IsOpen) await StarQuestPopup.Open();
    }
}
