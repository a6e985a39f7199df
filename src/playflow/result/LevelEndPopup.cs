namespace Zephra;

/// What the popups after a main level share: its stars, the player's streak and his place in the league, the way on, coins for a video,
/// and what follows a clear. They answer with what the player does next: "next", "retry", "close", or the page that calls him.
public abstract partial class LevelEndPopup : BasePopupHandler<string>
{
    const float CardTop = 338, CardHeight = 548, ContentTop = 406, RowsTop = 632;

    /// How much lower things stand: the contents while streak and league have nothing to show, the season pass while a video is offered.
    const float RowsRoom = 34, VideoRoom = 90;

    readonly SceneObject body;
    readonly LevelStars stars;
    readonly Label levelInfo;
    readonly Picture buttonBadge;
    readonly MedalRushRow medalRushRow;
    readonly StarLeagueRow starLeagueRow;
    readonly PremiumPassClearWidget premiumPassClearWidget;
    readonly VideoOffer video;

    protected LevelEndPopup(string videoZone)
    {
        body = Look.Popup(this);
        stars = new(body);
        levelInfo = body.Card(CardTop, CardHeight, "");
        Decoration.SnowOnCard(body, CardTop);
        Plate = new(body, CardTop + 52);
        body.CloseButton(CardTop, OnButton);
        CoinBar = new(body.Counter("icon_ruby", 436, 28));
        Content = body.Put(new("content"), 96, ContentTop, 448, RowsTop - ContentTop);

        var rows = body.Put(new("rows") { new Row(12) }, 96, RowsTop, 448, 70);
        var medal = Row(rows, "IconMedalRush", "image_medal_gold");
        medalRushRow = medal.Row.Add(new MedalRushRow(medal.Icon, medal.Text));
        var league = Row(rows, "IconStarLeague", "icon_starleague");
        starLeagueRow = league.Row.Add(new StarLeagueRow(league.Text));

        BtnPlay = body.MainButton("btnPlay", "", 716, OnButton);
        Decoration.SnowOnButton(BtnPlay);
        buttonBadge = BtnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
        BtnReplay = body.Button("btnReplay", "", 86, 722, 106, 106, 45, Tone.Azure, OnButton).Owner;
        BtnReplay.Picture("ic_replay", 27, 22, 52, 52);
        BtnVideo = body.Button("btnVideo", "", 164, 912, 312, 84, 28, Tone.Azure, OnButton, "ic_video");
        video = new(videoZone);
        premiumPassClearWidget = body.Put(new("PremiumPassClearWidget"), 0, 0, 0, 0).Add(new PremiumPassClearWidget());
    }

    /// Between the ribbon and the rows of streak and league, 448 wide.
    protected SceneObject Content { get; }
    protected LevelTypePlate Plate { get; }
    protected CoinBar CoinBar { get; }
    protected Button BtnPlay { get; }

    /// Stands beside the other one.
    protected SceneObject BtnReplay { get; }
    protected Button BtnVideo { get; }

    protected LevelEnd Level { get; private set; } = null!;

    (SceneObject Row, Picture Icon, Label Text) Row(SceneObject rows, string name, string icon)
    {
        var row = rows.Panel("ui_row", 0, 0, 218, 70);
        row.Name = name;
        row.Add(new Button(OnButton));
        return (row, row.Picture(icon, 10, 4, 58, 58), row.Text("", 68, 0, 138, 66, 21, align: 0));
    }

    // ---- Coming and going ----

    protected override string EnterSound => Level.IsClear ? "clear" : "fail";
    protected override string? LeaveSound => null;

    protected void Begin(LevelEnd level)
    {
        Level = level;
        SetPopup();
        AnimateAsync().Forget();
    }

    /// Nothing is left of the last level.
    protected virtual void SetPopup()
    {
        levelInfo.Say(new("LEVEL - {0}", Level.Number));
        stars.Init(Level.IsClear);
        CommonFunc.SetPopupSpriteForLevelType(Level.Type, Plate, BtnPlay, buttonBadge, MainPage.gameMode, Level.IsClear);
        medalRushRow.Refresh();
        medalRushRow.Show(!Level.IsClear || MedalRushManager.MedalRushCount > MedalRushRow.MostMedals);
        starLeagueRow.Refresh();
        bool hasRows = medalRushRow.Owner.Active || starLeagueRow.Owner.Active;
        body.Put(Content, 96, ContentTop + (hasRows ? 0 : RowsRoom), Content.Width, Content.Height);
        BtnReplay.Active = false;
        OfferVideo();
        body.Put(premiumPassClearWidget.Owner, 120, CardTop + CardHeight + 32 + (BtnVideo.Owner.Active ? VideoRoom : 0), 400, 92);
        premiumPassClearWidget.Expose(PremiumPassManager.CanShowClearPopupWidget(Level.IsClear, Level.Number, Level.IsAlreadyClear));
    }

    /// What the player watches before he goes on.
    protected abstract Task AnimateAsync();

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        HideMissionOverlay();
        premiumPassClearWidget.Release();
        video.End();
    }

    // ---- Buttons ----

    public override void OnEscape()
    {
        if (CanPress) CloseCallback("close");
    }

    void OnButton(SceneObject button)
    {
        if (!CanPress) return;
        KzSoundHelper.Play("btn");
        switch (button.Name)
        {
            case "btnPlay": CloseCallback(Level.IsClear ? "next" : "retry"); break;
            case "btnReplay": CloseCallback("retry"); break;
            case "btnClose": CloseCallback("close"); break;
            case "btnVideo": WatchVideo().Forget(); break;
            case "IconMedalRush": PopupManager.Show("MedalRushPopup"); break;
            case "IconStarLeague": PopupManager.Show("StarLeaguePopup"); break;
        }
    }

    /// A step of the season pass that the player hasn't seen goes before all else.
    protected void CloseCallback(string result) =>
        Leave(PremiumPassManager.IsStepUpgradable(SeasonCountType.CURRENT, SeasonCountType.PREVIOUS) ? "premiumpass" : result);

    protected virtual void Leave(string result) => ClosePopup(result);

    // ---- Coins for a video ----

    /// In coins.
    protected abstract int VideoReward { get; }

    protected virtual bool CanOfferVideo => !PurchaseManager.IsPurchaseToday() && AdManager.IsPossibleToShowVideo();

    /// Names the offer to the analysts.
    protected abstract string VideoPlacement { get; }

    void OfferVideo()
    {
        BtnVideo.Owner.Active = CanOfferVideo;
        if (!BtnVideo.Owner.Active) return;
        BtnVideo.Caption.Say(new("WATCH: +{0} <sprite=0>", VideoReward));
        video.Expose(VideoPlacement, "clear");
    }

    async Task WatchVideo()
    {
        if (await video.Watch(VideoPlacement) != Video.Result.COMPLETE_SHOW) return;
        BtnVideo.Owner.Active = false;
        GetVideoReward();
    }

    protected abstract void GetVideoReward();
}
