namespace Zephra;

/// <summary>
/// The base of the popups after a main level. It adds the kind of the level, a button to play it again, and rubies for a video.
/// </summary>
public abstract class MainLevelEndPopup : LevelEndPopup
{
    const float CardHeight = 548, ContentTop = 406, RowsTop = 632, PlayTop = 716, ReplayTop = 722, VideoTop = 912;

    /// <summary>How much shorter the card is if medals and league have nothing to show, in canvas units.</summary>
    const float RowsRoom = 78;

    /// <summary>How much lower the season pass is while a video is offered, in canvas units.</summary>
    const float VideoRoom = 90;

    readonly Picture buttonBadge;
    readonly VideoOffer video;
    readonly TolvarRacePopupBanner race;

    protected MainLevelEndPopup(string videoZone)
    {
        Decoration.SnowOnCard(Body, CardTop);
        Plate = new(Body, CardTop + 52);
        Content = Body.Put(new("content"), 96, ContentTop, 448, RowsTop - ContentTop);
        Decoration.SnowOnButton(BtnPlay);
        buttonBadge = BtnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
        BtnReplay = Body.Button("btnReplay", "", 86, ReplayTop, 106, 106, 45, Tone.Azure, OnButton).Owner;
        BtnReplay.Picture("ic_replay", 27, 22, 52, 52);
        BtnVideo = Body.VideoButton("btnVideo", "", 164, VideoTop, 312, 84, 28, OnButton);
        video = new(videoZone);
        race = new(Body, 14, 1018);
    }

    /// <summary>The area between the ribbon and the rows for medals and league. It's 448 canvas units wide.</summary>
    protected SceneObject Content { get; }
    protected LevelTypePlate Plate { get; }

    /// <summary>The small button to play the level again, beside the main one.</summary>
    protected SceneObject BtnReplay { get; }
    protected Button BtnVideo { get; }

    protected override void SetPopup()
    {
        base.SetPopup();
        LevelInfo.Say(new("LEVEL - {0}", Level.Number));
        CommonFunc.SetPopupSpriteForLevelType(Level.Type, Plate, BtnPlay, buttonBadge, GameMode.Current, Level.IsClear);
        BtnReplay.Active = false;
        OfferVideo();
        float missing = HasRows ? 0 : RowsRoom;
        Arrange(CardHeight - missing, RowsTop, PlayTop - missing, BtnVideo.Owner.Active ? VideoRoom : 0);
        // The button for a video pushes the season pass down to the place of the race, which is then hidden.
        race.Owner.Active = !BtnVideo.Owner.Active || Pass == PremiumPassClearWidgetState.NoOpen;
        Body.Put(BtnReplay, 86, ReplayTop - missing, BtnReplay.Width, BtnReplay.Height);
        Body.Put(BtnVideo.Owner, 164, VideoTop - missing, BtnVideo.Owner.Width, BtnVideo.Owner.Height);
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        video.End();
    }

    protected override void Press(string button)
    {
        if (button == "btnReplay") CloseCallback(WayOn.Retry);
        else if (button == "btnVideo") WatchVideo().Forget();
        else base.Press(button);
    }

    protected override Task AnimatePremiumPassProgressAsync() =>
        Opening.SeasonPass.IsOpenAfter(Level.Number) ? base.AnimatePremiumPassProgressAsync() : Task.CompletedTask;

    // ---- Rubies for a video ----

    /// <summary>The number of rubies for a video.</summary>
    protected abstract int VideoReward { get; }

    protected virtual bool CanOfferVideo => VideoOffer.IsWelcome;

    /// <summary>The name of the offer in the logs.</summary>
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
