namespace Zephra;

/// <summary>Shows the rubies of seven days. The player gets today's, whichever way the popup is closed.</summary>
public sealed class Daily7RewardPopup : BasePopupHandler
{
    const float VideoDelaySeconds = 1;

    /// <summary>The distances between the first six days, in canvas units. The seventh day has a row of its own.</summary>
    const float Column = 152, Row = 160;

    /// <summary>The size of the first six days, in canvas units.</summary>
    const float Width = 144, Height = 150;

    /// <summary>How far the light around today's tile reaches beyond it, in canvas units.</summary>
    const float Glow = 52;

    const float Top = 196, HeightWithVideo = 750, HeightWithoutVideo = 666, PastAlpha = 0.45f, TickSide = 56;

    readonly SceneObject body, days;
    readonly Button btnClaim, btnVideo;
    readonly CoinBar coinBar;
    readonly VideoOffer offer = new("Daily7DoublePopup");
    SceneObject today = null!;

    /// <summary>The day whose rubies are shown. It stays the same past midnight.</summary>
    int date;

    public Daily7RewardPopup()
    {
        body = Look.Popup(this);
        coinBar = new(body.Counter("icon_ruby", 436, 32));
        body.Card(Top, HeightWithVideo, "DAILY REWARD", 37);
        body.CloseButton(Top, _ => OnClickClaim());
        Decoration.SnowOnCard(body, Top);
        days = body.Put(new("days"), 96, 270, 448, 426);
        btnClaim = body.MainButton("btnClaim", "CLAIM", 710, _ => OnClickClaim(), height: 108);
        Decoration.SnowOnButton(btnClaim);
        btnVideo = body.VideoButton("btnVideo", "WATCH: ×2", 180, 830, 280, 76, 26, _ => Press(OnClickVideo));
    }

    protected override bool IsDestroyAfterClose => true;

    public static Task Open() => Open<Daily7RewardPopup>();

    protected override void Fill(object? param)
    {
        if (!Daily7RewardManager.HasShownPopup) ConnectionStepLogHelper.SendDailyReward();
        Daily7RewardManager.HasShownPopup = true;
        date = Period.Day();
        for (int day = 0; day < Daily7RewardManager.RewardCoins.Length; day++)
            if (day != Daily7RewardManager.Day) Add(day);
        Add(Daily7RewardManager.Day); // last, so that it's drawn over its neighbours
        OfferVideo().Forget();
    }

    void Add(int day)
    {
        bool isLast = day == 6, isToday = day == Daily7RewardManager.Day, isPast = day < Daily7RewardManager.Day;
        var (x, y, width, height) = isLast ? (0, 322, 448, 104) : (day % 3 * Column, day / 3 * Row, Width, Height);
        if (isToday) days.Picture("fx_glow", x - Glow, y - Glow, width + 2 * Glow, height + 2 * Glow).Color = Tone.Gold.Base;
        var cell = days.Panel(isToday ? "img_board_yellow" : isPast ? "ui_well" : "ui_row", x, y, width, height);
        float letters = isToday ? 22 : 21, side = day < 2 ? 61 : 77;
        var (name, rubies, count) = isLast
            ? (cell.Text("", 20, 32, 110, 34, letters), cell.Picture("img_coin_shop_275", 177, 2, 107, 94),
                cell.Text("", 340, 26, 84, 50, 39))
            : (cell.Text("", 12, 6, Width - 24, 34, letters),
                cell.Picture(day < 2 ? "icon_ruby" : "reward_gems", (Width - side) / 2, 77 - side / 2, side, side),
                cell.Text("", 4, 108, Width - 8, 36, 27));
        name.Say(isToday ? "Today" : new Phrase("Day{0}", day + 1));
        count.SetNumber(Daily7RewardManager.RewardCoins[day]);
        (name.Color, count.Color) = (isToday ? Tone.OnYellow : Tone.SecondText, isPast ? Tone.SecondText : Tone.Ruby.Shade);
        if (isPast)
        {
            name.Alpha = count.Alpha = PastAlpha;
            rubies.Color = rubies.Color.WithAlpha((byte)(255 * PastAlpha));
            Tick(cell);
        }
        if (!isToday) return;
        today = cell;
        cell.Scale = new(isLast ? 1.04f : 1.1f);
    }

    static void Tick(SceneObject cell) =>
        cell.Picture("ui_ok", (cell.Width - TickSide) / 2, (cell.Height - TickSide) / 2 + 2, TickSide, TickSide);

    /// <summary>
    /// Shows the button for a video that doubles the rubies. The card has room for it from the start: it mustn't grow just as the player
    /// wants to click.
    /// </summary>
    async Task OfferVideo()
    {
        btnVideo.Owner.Active = false;
        bool hasRoom = VideoOffer.MayCome;
        body.ResizeCard(Top, hasRoom ? HeightWithVideo : HeightWithoutVideo);
        if (!hasRoom) return; // the card never grows, even if a video becomes possible after midnight
        await After.Seconds(VideoDelaySeconds, Leaving);
        await After.Until(() => VideoOffer.IsWelcome, Leaving);
        btnVideo.Owner.Active = true;
        offer.Follow(nameof(COFFREY_WHERE.daily_7reward), How.START_EXPOSURE);
    }

    void OnClickClaim() => Press(() => Grant(false));

    public override void OnEscape()
    {
        if (CanPress) Grant(false).Forget();
    }

    async Task OnClickVideo()
    {
        if (await offer.Watch("Daily7") == Video.Result.COMPLETE_SHOW) await Grant(true);
    }

    /// <summary>Gives today's rubies, and closes the popup when they have arrived.</summary>
    async Task Grant(bool hasSeenVideo)
    {
        btnClaim.Interactable = btnVideo.Interactable = false;
        Tick(today);
        // A save that came from the services meanwhile may already include today's reward.
        if (Daily7RewardManager.GetReward(Math.Min(date, Period.Day()), hasSeenVideo)) await coinBar.DrawCoinWithEffect(today.WorldCenter);
        ClosePopup();
    }

    public override void OnWillLeave()
    {
        offer.End();
        base.OnWillLeave();
    }
}
