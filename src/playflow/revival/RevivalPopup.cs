namespace Zephra;

/// <summary>
/// Opens when a block has reached the ground, and lets the player go on: once for free, then for rubies, for up to three videos, or by
/// buying the season pass.
/// </summary>
public sealed partial class RevivalPopup : BasePopupHandler<RevivalResult>
{
    const float CardTop = 204, CardHeight = 644, PlayTop = 590, PassTop = 870, PassHeight = 155;

    /// <summary>The height of the button for a video, in canvas units. Without it the card is shorter.</summary>
    const float VideoRoom = 104;

    const float FrameTop = 320, FrameHeight = 216;

    /// <summary>How much more room the text needs when it says what the player would lose, in canvas units.</summary>
    const float LossRoom = 52;

    static readonly PerLevel<int> shown = new();

    readonly SceneObject body, frame, btnPlayOnCoin, btnPlayOnAfterVideo, btnVideo, videoWatchInfo, premiumPassWidget, coin;
    readonly Button btnClose;
    readonly Label textTitle, textCost, textLoss;
    readonly LevelTypePlate plate;
    readonly CoinBar coinBar;
    readonly RevivalReward reward;
    readonly RevivalPopupWatchAdCheck[] watchVideoChecks;
    readonly InfoViewController infoViewController = new();
    readonly VideoOffer video = new("FailContinuePopup", "watchad");

    BaseInfoView? shownView;
    SeasonInfo? offeredSeason;
    ChanceInfoLogger? chanceInfoLoggerCoin;

    /// <summary>The number of this revival in the level, from 1. A free revival isn't counted.</summary>
    int revivalCount;

    /// <summary>The number of videos that the player has watched since the popup opened.</summary>
    int watchVideoCount;

    /// <summary>Whether the player has begun to watch a video since the popup opened.</summary>
    bool tryWatchVideo;

    public RevivalPopup()
    {
        body = Look.Popup(this);
        textTitle = body.Card(CardTop, CardHeight, "", 37);
        btnClose = body.CloseButton(CardTop, _ => Press(SetSecondViewOrClose));
        coinBar = new(body.Counter("icon_ruby", 436, 28, tapped: _ => Press(() => StorePopup.Open())));
        plate = new(body, CardTop + 52);
        frame = body.Put(new("frame") { new DarkFrame() }, 130, FrameTop, 380, FrameHeight);
        reward = new(body, 130, FrameTop);
        textLoss = body.Text("", 96, PlayTop - 52 - LossRoom, 448, 50 + LossRoom, 22);
        textLoss.Color = Tone.SecondText;
        videoWatchInfo = body.Put(new("videos"), 130, FrameTop, 380, FrameHeight);
        watchVideoChecks = [.. Enumerable.Range(0, MaxVideos).Select(i => new RevivalPopupWatchAdCheck(videoWatchInfo, 20 + 118 * i, 49))];

        var playOn = body.PictureButton("btnPlayOnCoin", "btn_green_long", 146, PlayTop, 348, 120, _ => Press(OnClickPlay));
        playOn.CostsSomething = true;
        btnPlayOnCoin = playOn.Owner;
        btnPlayOnCoin.Text("PLAY ON", 18, 12, 192, 80, 39, Tone.Leaf);
        var cost = btnPlayOnCoin.Panel("ui_pill", 218, 32, 104, 42);
        coin = cost.Picture("icon_ruby", 9, 2.5f, 36, 36).Owner;
        textCost = cost.Text("", 0, 0, 0, 0, 24, Tone.Ink);
        btnPlayOnAfterVideo = body.MainButton("btnPlayOnAfterVideo", "PLAY ON", PlayTop, _ => Press(PlayAfterVideo)).Owner;
        btnVideo = body.VideoButton("btnVideo", "WATCH: +1 LINE", 146, 724, 348, 84, 28, _ => Press(WatchVideo)).Owner;

        premiumPassWidget = body.Put(new("pass"), 96, PassTop, 448, PassHeight);
    }

    /// <summary>The number of times that the popup has opened in this level. It's only counted in modes with gifts and streaks.</summary>
    public static int showCount => shown.Value;

    static GameManager Game => GameManager.Instance;

    // ---- Opening and closing ----

    /// <summary>Opens the popup for the revival of this number in the level, from 1.</summary>
    public static Task<RevivalResult> Open(int revivalCount) => Open<RevivalPopup>(revivalCount);

    public override bool KeepsView => true;

    protected override string EnterSound => "revival";

    protected override void Fill(object? param)
    {
        revivalCount = Needed<int>(param);
        if (PlayPage.CanParticipateContentGameMode) shown.Value++;
        watchVideoCount = 0;
        tryWatchVideo = false;
        SetInfoView();
        SetPopup(infoViewController.FirstBaseInfoView);
        if (!IsFree) chanceInfoLoggerCoin = new(GetCoffreyWhere(RevivalResult.CoinUse), How.START_EXPOSURE);
        if (btnVideo.Active) video.Expose("Revival", GetCoffreyWhere(RevivalResult.VideoUse));
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        video.End();
        chanceInfoLoggerCoin?.EndProcessWith("");
        chanceInfoLoggerCoin = null;
    }

    /// <summary>Does the same as the close button. But a player who has won rows by videos plays on with them.</summary>
    public override void OnEscape()
    {
        if (!CanPress) return;
        if (watchVideoCount > 0) PlayAfterVideo();
        else if (btnClose.IsAwake) SetSecondViewOrClose();
    }

    // ---- The main screen ----

    /// <summary>
    /// Chooses the views that say what the player would lose. If there's only one, it's shown only when the player wants to leave.
    /// </summary>
    void SetInfoView()
    {
        var views = infoViewController;
        views.Release();
        views.SetInfoView();
        if (views.SecondBaseInfoView == null) (views.FirstBaseInfoView, views.SecondBaseInfoView) = (null, views.FirstBaseInfoView);
    }

    /// <summary>Shows the season pass in the look of the season.</summary>
    void ShowPass()
    {
        offeredSeason = PremiumPassManager.CurrentSeasonInfo;
        var theme = PremiumPassTheme.Of(offeredSeason);
        premiumPassWidget.Clear();
        premiumPassWidget.Picture(theme.ContinueImage, 0, 0, 448, PassHeight);
        premiumPassWidget.Text(theme.TitleText, 116, 8, 216, 38, 25, Tone.Ink);
        premiumPassWidget.Text("Play on for free", 122, 39, 204, 30, 19, Tone.Ink);
        premiumPassWidget.Button("btnPass", "ACTIVATE", 134, 72, 180, 62, 25, Tone.Gold, _ => Press(BuyPass));
    }

    void SetPopup(BaseInfoView? view)
    {
        CommonFunc.SetPopupSpriteForLevelType(Game.currentLevelData!.type, plate, GameMode.Current);
        textTitle.Say("NO MORE SPACE!");
        videoWatchInfo.Active = btnPlayOnAfterVideo.Active = false;
        btnClose.Owner.Active = btnPlayOnCoin.Active = true;
        btnClose.CostsSomething = infoViewController.SecondBaseInfoView == null; // the next click gives up
        ShowInfo(view);
        btnVideo.Active = CanVideo;
        float missing = btnVideo.Active ? 0 : VideoRoom;
        body.ResizeCard(CardTop, CardHeight - missing);
        body.Put(premiumPassWidget, 96, PassTop - missing, 448, PassHeight);
        premiumPassWidget.Active = !IsFree && GlobalNetworkChecker.IsReachable
            && PremiumPassManager.CanParticipate && !PremiumPassManager.IsPremium();
        if (premiumPassWidget.Active) ShowPass();
        coin.Active = !IsFree;
        textCost.Owner.Parent!.Put(textCost.Owner, IsFree ? 10 : 42, 0, IsFree ? 84 : 56, 41);
        if (IsFree) textCost.Say("Free");
        else textCost.Text = $"{Game.GetRevivalCost()}";
    }

    void ShowInfo(BaseInfoView? view)
    {
        if (view != shownView) shownView?.Owner.DestroyNow();
        shownView = view;
        reward.Owner.Active = view == null;
        textLoss.Owner.Active = view != null;
        body.Put(frame, 130, FrameTop, 380, view == null ? FrameHeight : FrameHeight - LossRoom);
        if (view == null)
        {
            reward.Show(revivalCount);
            return;
        }
        body.Put(view.Owner, 102, FrameTop + (FrameHeight - LossRoom - BaseInfoView.Height) / 2, BaseInfoView.Width, BaseInfoView.Height);
        view.Owner.Scale = new(0.84f); // makes it fit into the picture's frame
        textLoss.Say(view.Question);
    }
}
