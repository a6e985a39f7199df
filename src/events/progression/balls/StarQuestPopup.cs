/*
 * Lists the balls in a scrolling grid, below an offer for all of them while that is open. Fill
 * rebuilds the grid each time it runs, and Refresh then brings widgets, offer and layout up to
 * date without making new widgets. Taps lead through OnClickWidget or OnClickAllBalls, and both
 * end in Refresh, because the widgets don't notice changes in BallSkins by themselves.
 */
namespace Zephra;

/// <summary>The collection of all balls. The player earns them with stars, buys them with rubies or gets them from events.</summary>
public sealed class StarQuestPopup : BasePopupHandler
{
    const int Columns = 4;
    const float Gap = 12, Top = 208, Bottom = 1028;

    readonly Label textStar, discount, price;
    readonly CoinBar coinBar;
    readonly SceneObject btnAllBuy, note, window, cells;
    readonly ScrollView scroll;
    readonly List<BallWidget> ballWidgets = [];

    public StarQuestPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        textStar = body.Counter("img_star_on", 36, 32, 164);
        coinBar = new(body.Counter("icon_ruby", 436, 32));
        body.Card(132, 920, "STAR QUEST", width: 580);
        body.CloseButton(132, _ => Answer(), 580);
        btnAllBuy = body.PictureButton("btnAllBuy", "btn_purple_s", 48, Top, 544, 116, _ => Press(OnClickAllBalls)).Owner;
        btnAllBuy.Picture("icon_allballs", 48, 10, 92, 92);
        btnAllBuy.Text("ALL BALLS", 152, 16, 192, 44, 30, Tone.Violet, 0);
        btnAllBuy.Text("Every ball, at once!", 152, 58, 192, 30, 19, Tone.Ink, 0);
        price = btnAllBuy.Panel("btn_blue_s", 354, 20, 168, 70).Text("", 8, 0, 152, 62, 28, Tone.Azure);
        discount = btnAllBuy.Seal(20, 18, 94);
        note = body.PlayMoneyNote(0, 1066, Canvas.Width).Owner;
        cells = new("cells", 544, 0);
        window = body.Panel("ui_well", 48, Top, 544, Bottom - Top);
        scroll = window.Put(new("window") { new Clip(16), cells }, 2, 2, 540, 0).Add(new ScrollView(cells));
    }

    /// <summary>Opens the collection. If `key` names a ball that the player has earned, they're given this ball at once.</summary>
    public static Task Open(string? key = null) => Open<StarQuestPopup>(key);

    /// <summary>Whether the player has earned a ball but not fetched it yet.</summary>
    public static bool HasClearStarQuest() => BallSkins.HasClaimable;

    /// <summary>Whether the player has already been given all balls for buying the item "allballskin".</summary>
    public static bool HasAllBallChecked { get => BallSkins.hasAllOfPurchase.Value; set => BallSkins.hasAllOfPurchase.Value = value; }

    protected override void Fill(object? param)
    {
        BallSkins.CheckAll();
        textStar.SetNumber(Director.totalStarCount);
        cells.Clear();
        ballWidgets.Clear();
        foreach (var ball in BallSkins.InOrder)
        {
            var cell = new BallWidget(ball, widget => Press(() => OnClickWidget(widget)));
            // The index is taken before the widget joins the list. Index 5 gives column 1 and row
            // 1, so the cell is placed at 14 + 132 = 146 and 20 + 148 = 168.
            int i = ballWidgets.Count;
            cells.Put(cell.Owner, 14 + i % Columns * (BallWidget.Width + Gap), 20 + i / Columns * BallWidget.Height, BallWidget.Width,
                BallWidget.Height);
            ballWidgets.Add(cell);
        }
        // Rounds the rows up: 9 balls give (9 + 3) / 4 = 3 rows and a height of 484.
        cells.Height = 40 + (ballWidgets.Count + Columns - 1) / Columns * BallWidget.Height;
        Refresh();
        scroll.Rate = new(0, 1);
        // Without a string key nothing is found. The claim isn't awaited, so Fill can return while
        // it still waits for the popup to take presses.
        if (ballWidgets.Find(widget => param is string key && widget.Info.key == key) is { } earned) ClaimWhenThere(earned).Forget();
    }

    void Refresh()
    {
        foreach (var cell in ballWidgets) cell.SetInfo(cell.Info);
        btnAllBuy.Active = note.Active = BallSkinBundlePopup.IsOpen;
        // The list takes over the offer's space when that is hidden: its top moves from 332 to
        // 204, and the window grows from 696 to 824.
        float top = btnAllBuy.Active ? Top + 124 : Top - 4;
        Owner.Find("body")!.Put(window, 48, top, 544, Bottom - top);
        window.Put(scroll.Owner, 2, 2, 540, Bottom - top - 4);
        discount.Say(new("{0}%\nOFF", BallSkinBundlePopup.SalePercent));
        price.Text = ServerPriceGetter.GetPrice(CoffreyInstance.GetShopItemByID("newunlockballs")!);
    }

    async Task ClaimWhenThere(BallWidget earned)
    {
        await After.Until(() => CanPress, Leaving);
        await Claim(earned);
    }

    async Task OnClickWidget(BallWidget widget)
    {
        if (widget.CanOpen) await Claim(widget);
        else await BallInfoPopup.Open(widget.Info, [.. ballWidgets.Select(cell => cell.Info)]);
        coinBar.Init();
        Refresh();
    }

    /// <summary>Gives the player the ball, and shows it after that.</summary>
    async Task Claim(BallWidget widget)
    {
        var ball = widget.Info;
        // Needed for the path from Fill, where the key may name a ball that isn't claimable.
        if (!BallSkins.IsClaimable(ball)) return;
        // The ball is given before the reward popup opens, so the player keeps it even after
        // skipping, and Use, which ignores balls that aren't owned, accepts it.
        BallSkins.Give(ball);
        if (await StarQuestRewardPopup.Open(ball)) BallSkins.Use(ball);
        Refresh();
    }

    async Task OnClickAllBalls()
    {
        await BallSkinBundlePopup.Open(How.ICON_TOUCH);
        // Hands out the balls if the player now has the item; without it, nothing changes.
        BallSkins.CheckAll();
        Refresh();
    }
}
