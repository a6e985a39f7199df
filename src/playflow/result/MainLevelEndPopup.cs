namespace Zephra;

/// What the popups after a main level share: the kind of the level, another try, and coins for a video.
public abstract class MainLevelEndPopup : LevelEndPopup
{
    const float CardHeight = 548, ContentTop = 406, RowsTop = 632, PlayTop = 716;

    /// How much lower things stand: the contents while streak and league have nothing to show, the season pass while a video is offered.
    const float RowsRoom = 34, VideoRoom = 90;

    /// The level, from 1, whose first clear opens the season pass.
    protected const int PassLevel = 37;

    readonly Picture buttonBadge;
    readonly VideoOffer video;

    protected MainLevelEndPopup(string videoZone)
    {
        Decoration.SnowOnCard(Body, CardTop);
        Plate = new(Body, CardTop + 52);
        Content = Body.Put(new("content"), 96, ContentTop, 448, RowsTop - ContentTop);
        Decoration.SnowOnButton(BtnPlay);
        buttonBadge = BtnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
        BtnReplay = Body.Button("btnReplay", "", 86, 722, 106, 106, 45, Tone.Azure, OnButton).Owner;
        BtnReplay.Picture("ic_replay", 27, 22, 52, 52);
        BtnVideo = Body.Button("btnVideo", "", 164, 912, 312, 84, 28, Tone.Azure, OnButton, "ic_video");
        video = new(videoZone);
    }

    /// Between the ribbon and the rows of streak and league, 448 wide.
    protected SceneObject Content { get; }
    protected LevelTypePlate Plate { get; }

    /// Stands beside the other one.
    protected SceneObject BtnReplay { get; }
    protected Button BtnVideo { get; }

    protected override void SetPopup()
    {
        base.SetPopup();
        LevelInfo.Say(new("LEVEL - {0}", Level.Number));
        CommonFunc.SetPopupSpriteForLevelType(Level.Type, Plate, BtnPlay, buttonBadge, MainPage.gameMode, Level.IsClear);
        Body.Put(Content, 96, ContentTop + (HasRows ? 0 : RowsRoom), Content.Width, Content.Height);
        BtnReplay.Active = false;
        OfferVideo();
        Arrange(CardHeight, RowsTop, PlayTop, BtnVideo.Owner.Active ? VideoRoom : 0);
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        video.End();
    }

    protected override void Press(string button)
    {
        if (button == "btnReplay") CloseCallback("retry");
        else if (button == "btnVideo") WatchVideo().Forget();
        else base.Press(button);
    }

    protected override PiggyBankCollectPlace PiggyBankPlace => PiggyBankManager.ConvertLevelTypeToPiggyBankCollectPlace(Level.Type);

    protected override Task AnimatePremiumPassProgressAsync() =>
        Level.Number >= PassLevel ? base.AnimatePremiumPassProgressAsync() : Task.CompletedTask;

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
