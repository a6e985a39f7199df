/*
 * Fill starts one of two openings: the introduction, which gets a number of rubies, or the usual
 * offer, which reads the bank. Both go through Offer, which resets the layers and the logger, and
 * Refresh, which draws the bank's state. Buy compares the bank with the number on display, empties
 * it through the purchase, and plays the animation on the second layer before the popup answers
 * true. OnWillLeave stops the countdown and ends the logger.
 */
namespace Zephra;

/// <summary>Sells the rubies in the piggy bank. The answer is whether the player has bought them.</summary>
public sealed class PiggyBankPopup : BasePopupHandler<bool>
{
    const float CardTop = 338, CardHeight = 514, CountdownHeight = 46;

    /// <summary>The bar's left end and its length, in canvas units.</summary>
    const float BarLeft = 96, BarWidth = 448;

    const float FadeSeconds = 0.5f;
    const int FlyingCoins = 10;

    readonly SceneObject offer, contents, bought, lockMark, openMark;
    readonly CoinBar coinBar;
    readonly PiggyBankView bank, broken;
    readonly Label title, seal, coins, min, max, context, note, boughtCoins;
    readonly Bar progress;
    readonly Timer timer;
    readonly Button btnBuy;
    /// <summary>
    /// Made anew by each Offer and handed to the purchase; null once the popup has been left.
    /// </summary>
    ChanceInfoLogger? chance;

    /// <summary>
    /// The number of rubies that the popup shows. There may be fewer meanwhile: a golden piggy bank holds fewer once its season has ended.
    /// </summary>
    int shownCoins;

    public PiggyBankPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        offer = body.Put(new("offer") { new Fade() }, 0, 0, Canvas.Width, Canvas.Height);
        // The bank is made before the card because its lights and picture are placed on the same
        // layer; its place among the children is corrected once the card exists.
        bank = new(offer, 315);
        title = offer.Card(CardTop, CardHeight, "PIGGY BANK");
        bank.Owner.SiblingIndex = offer.Children.Count - 1; // the bank stands on the ribbon
        offer.CloseButton(CardTop, _ => Answer());
        offer.HelpButton(CardTop, _ => Press(PiggyBankHelpPopup.Open));
        seal = offer.Seal(112, 130);
        timer = offer.Countdown(243, 411, 154);

        contents = offer.Put(new("contents"), 0, 0, Canvas.Width, Canvas.Height);
        coins = contents.Rubies(409);
        progress = contents.Bar(BarLeft, 487, BarWidth, 42, "ui_bar_fill_aqua");
        lockMark = contents.Picture("ui_lock", 0, 484, 49, 49).Owner;
        openMark = contents.Picture("ui_ok", 0, 486, 44, 44).Owner;
        min = contents.Text("", 0, 532, 80, 30, 22);
        max = contents.Text("", 444, 532, 94, 30, 22, align: 1);
        context = contents.Text("", 84, 564, 472, 96, 22);
        btnBuy = contents.MainButton("btnBuy", "", 684, _ => Press(Buy));
        btnBuy.GreysOut = false; // the button has a grey picture of its own
        note = contents.PlayMoneyNote(0, CardTop + CardHeight + 14, Canvas.Width);

        bought = body.Put(new("bought") { new Fade(0) }, 0, 0, Canvas.Width, Canvas.Height);
        broken = new(bought, 743, 1.45f, hasCloud: true);
        var total = bought.Panel("ui_pill", 218, 802, 220, 76);
        total.Picture("icon_ruby", -27, -8, 90, 90);
        boughtCoins = total.Text("", 60, 2, 150, 70, 58, Tone.Gold);
        boughtCoins.Color = Tone.Gold.Base;
        coinBar = new(body.Counter("icon_ruby", 436, 28, tapped: _ => Press(() => StorePopup.Open())));
    }

    public static Task<bool> Open(How how = How.ICON_TOUCH) => Open<PiggyBankPopup>(how);

    /// <summary>Explains the piggy bank, just before the player's first stars drop rubies into it.</summary>
    public static Task Introduce() => Open<PiggyBankPopup>(PiggyBankManager.PrevCoin);

    protected override void Fill(object? param)
    {
        // A number means the introduction. It shows the rubies from before the level, since
        // CollectStars has already added the new ones. It marks the bank as introduced, but leaves
        // the state of the lobby's offer alone.
        if (param is int before)
        {
            Offer(How.EVENT_EXPOSURE, before);
            PiggyBankManager.SetIntroduced();
            return;
        }
        Offer(param is How how ? how : How.ICON_TOUCH, PiggyBankManager.GetCoin());
        // Only an automatic opening moves the lobby's offer on. SetShown stores whether the bank
        // was full, so that an offer shown for a bank that wasn't full can come once more when it
        // is.
        if (param is How.EVENT_EXPOSURE) PiggyBankManager.SetShown();
    }

    /// <summary>
    /// Puts the popup back to its first look, with the offer visible and the bought layer hidden,
    /// as an earlier purchase may have left them the other way round.
    /// </summary>
    void Offer(How how, int held)
    {
        chance = new(nameof(COFFREY_WHERE.iap_piggybank), how);
        (FadeEffect.FadeOf(offer).Alpha, FadeEffect.FadeOf(bought).Alpha, bought.Active) = (1, 0, false);
        Refresh(held);
        // Only a golden bank has a countdown. When the season ends, the bank is read again, as its
        // limit may have dropped from 700 to 650 rubies.
        if (!PiggyBankManager.IsGoldenPiggy || PremiumPassManager.CurrentSeasonInfo is not { EndTime: var end }) return;
        timer.CountDown(end, () => Refresh(PiggyBankManager.GetCoin()));
    }

    /// <summary>
    /// Draws everything that depends on the bank. The number, the bar and the bank's picture follow
    /// held, but the lock, the texts, the seal and the button follow the bank's current contents,
    /// which may be more than held during the introduction.
    /// </summary>
    void Refresh(int held)
    {
        shownCoins = held;
        int most = PiggyBankManager.MaxCoin;
        bool isGolden = PiggyBankManager.IsGoldenPiggy, isOpen = PiggyBankManager.CanBuy, isFull = PiggyBankManager.IsFull;
        bank.Show(held);
        offer.SetRibbon(title, isGolden ? Tone.Gold : Tone.Pink);
        timer.Owner.Active = isGolden;
        float down = isGolden ? CountdownHeight : 0;
        offer.ResizeCard(CardTop, CardHeight + down);
        // The contents move down by as much as the card grows, which makes room for the countdown
        // and keeps the note 14 units below the card.
        offer.Put(contents, 0, down, Canvas.Width, Canvas.Height);
        offer.Find("img_sale_seal")!.Active = seal.Owner.Active = isFull;
        if (isFull) seal.Say("FULL");

        coins.Text = $"{held}";
        progress.Rate = (float)held / most;
        // The mark sits where the bar reaches the minimum: 96 + 448 * 250 / 650 is about 268 for
        // an ordinary bank, and 256 for a golden one with 700. The offsets below centre the
        // pictures and the label on it.
        float mark = BarLeft + BarWidth * PiggyBankManager.MinCoin / most;
        contents.Put(lockMark, mark - 24, 484, 49, 49);
        contents.Put(openMark, mark - 22, 486, 44, 44);
        contents.Put(min.Owner, mark - 40, 532, 80, 30);
        lockMark.Active = min.Owner.Active = !isOpen;
        openMark.Active = isOpen;
        (min.Text, max.Text) = ($"{PiggyBankManager.MinCoin}", $"{most}");
        (min.Color, max.Color) = (Tone.SecondText, isFull ? Tone.Ruby.Shade : Tone.SecondText);
        context.Say(isFull ? "The Piggy bank is full!\nBreak it now to get all the coins\nyou have collected!"
            : isOpen ? "You've opened Piggy Bank!\nBuy the piggy bank now,\nor you can keep collecting gems!"
            : "Clear levels to earn gems\nin the piggy bank.");
        btnBuy.ShowPrice(CoffreyInstance.GetShopItemByID(PiggyBankManager.BundleID)!,
            isOpen ? null : new("EARN {0} TO OPEN!", PiggyBankManager.MinCoin));
        // Read after ShowPrice, because the note, the button's picture and the letters all follow
        // the state that the button has then.
        bool isForSale = note.Owner.Active = btnBuy.Interactable;
        btnBuy.Owner.Get<Picture>()!.Name = isForSale ? "btn_green_long" : "btn_mute_long";
        btnBuy.Caption.Style = (isForSale ? Tone.Leaf : Tone.Mute).Letters(btnBuy.Caption.Style.Size);
    }

    // ---- Buttons ----

    async Task Buy()
    {
        // Read before the purchase, because apply empties the bank while the goods and the
        // animation still need the number. If it differs from the one on display, such as 650
        // instead of 700 after the season's end, nothing is bought and the popup shows the new
        // number first.
        int held = PiggyBankManager.GetCoin();
        if (held != shownCoins || !PurchaseManager.Buy(PiggyBankManager.BundleID, nameof(COFFREY_WHERE.iap_piggybank), source: "", chance,
            apply: () => PiggyBankManager.SetCoin(0), goods: [("coin", held)]))
        {
            Refresh(held);
            return;
        }
        AppsFlyerLogger.SendEvent("PiggyBank_Buy");
        // Otherwise the end of the season could refresh the offer with the emptied bank during the
        // animation.
        timer.StopTimer();
        using (ScreenMultiLock.Lock()) await ShowBought(held);
        ClosePopup(true);
    }

    /// <summary>Shows only the bank, from which the rubies fly to the player's counter.</summary>
    async Task ShowBought(int held)
    {
        broken.Show(held);
        boughtCoins.Text = $"{held}";
        bought.Active = true;
        // Not awaited, so the offer fades out in 0.25 seconds while the bought layer fades in over
        // 0.5.
        _ = FadeEffect.FadeOut(offer, FadeSeconds / 2);
        await FadeEffect.FadeIn(bought, FadeSeconds);
        await After.Seconds(0.5);
        await coinBar.DrawCoinWithEffect(broken.Slot, FlyingCoins);
        await After.Seconds(0.5);
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
        chance?.EndProcessWith("");
        // Cleared so that leaving again can't end the same logger twice.
        chance = null;
    }
}
