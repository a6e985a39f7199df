namespace Zephra;

/// <summary>The result of an event's level, with the player's progress towards the event's rewards.</summary>
public sealed class EventResultPopup : EventEndPopup
{
    /// <summary>The share of the bar that is filled in a second.</summary>
    const float Speed = 0.5f;

    /// <summary>The position and size of the bar on its panel, in canvas units.</summary>
    const float BarLeft = 20, BarTop = 139, BarWidth = 360, BarHeight = 30;

    /// <summary>The distance from one reward to the next, in canvas units.</summary>
    const float PrizeInterval = 120;

    const float ChestScale = 0.56f;

    const float PlayLeft = 146, PlayBesideReplay = 191;

    readonly Picture imageProgress;
    readonly SceneObject uncovered, goAlready, btnReplay;
    readonly EventChest[] chests;
    readonly CoinBar coinBar;
    readonly Button btnVideo;
    readonly VideoOffer video = new("EventCoinPopup");
    EventInfo info = null!;
    LevelEnd level = null!;

    public EventResultPopup() : base(EventManager.GetEventType)
    {
        goAlready = Body.Picture("ui_ok", 98, CardTop - 15, 45, 45).Owner;
        Progress.Picture("ui_bar_track", BarLeft - 6, BarTop - 6, BarWidth + 12, BarHeight + 12);
        uncovered = Progress.Put(new("uncovered") { new Clip(BarHeight / 2) }, BarLeft, BarTop, BarWidth, BarHeight);
        imageProgress = uncovered.Picture("obj_progress_christmas", 0, 0, BarWidth, BarHeight);
        chests = [.. EventManager.RewardInfosList.Select((_, i) => BuildPrize(i))];
        btnReplay = Body.Button("btnReplay", "", 96, ButtonTop, 88, 120, 45, Tone.Azure, _ => Answer(WayOn.Retry)).Owner;
        btnReplay.Picture("ic_replay", 16, 26, 55, 55);
        btnVideo = Body.VideoButton("btnVideo", "", 150, 912, 340, 84, 29, _ => Press(WatchVideo));
        btnVideo.Caption.Say(new("WATCH: +{0} <sprite=0>", ResultPopup.VideoCoins));
        coinBar = new(Body.Counter("icon_ruby", 436, 32));
    }

    /// <summary>Adds a chest to the bar. Behind the chest is a tick, which is visible once the chest is gone.</summary>
    EventChest BuildPrize(int index)
    {
        float x = BarLeft + (index + 1) * PrizeInterval;
        Progress.Picture("ui_ok", x - 33.5f, 60, 67, 67);
        var number = Progress.Text("", x - 40, 174, 80, 30, 20);
        number.Text = $"{(index + 1) * EventManager.LevelsToReward}";
        number.Color = Tone.SecondText;
        var chest = new EventChest(Progress, x, 92);
        chest.Owner.Scale = new(ChestScale);
        return chest;
    }

    /// <summary>Opens the popup. If the level was cleared, that has to be recorded before.</summary>
    public static Task<string?> Open(EventInfo info, LevelEnd level) => Open<EventResultPopup>((info, level));

    /// <summary>
    /// Shows a level's result. The parameter is an event with the result, or a list: the stars, whether the level is cleared, its number,
    /// whether it had been cleared before, and the event's type.
    /// </summary>
    protected override void Fill(object? param)
    {
        var (info, level) = param is object[] and [int stars, bool isClear, int number, bool wasClear, EVENT_TYPE type]
            ? (Needed<EventInfo>(EventManager.GetEventByType(type)), new(number - 1, isClear, stars, wasClear))
            : Needed<(EventInfo, LevelEnd)>(param);
        ShowResult(info, level).Forget();
    }

    async Task ShowResult(EventInfo info, LevelEnd level)
    {
        (this.info, this.level) = (info, level);
        Begin(level.Number, level.IsClear);
        BtnPlay.Caption.Say(level.IsClear ? "CONTINUE" : "RETRY");
        goAlready.Active = level.IsAlreadyClear;
        imageProgress.Name = EventManager.GetEventProgressIconName(info.Type);
        for (int i = 0; i < chests.Length; i++)
        {
            chests[i].Owner.Active = (i + 1) * EventManager.LevelsToReward >= level.Number;
            chests[i].Show(info, i);
        }
        btnReplay.Active = false;
        OfferVideo();
        MissionOverlay.ShowIfDue();
        float levels = info.Levels.levelRecords.Count;
        float before = (level is { IsClear: true, IsAlreadyClear: true } ? level.Number : level.LevelIndex) / levels;
        Uncover(before);

        using (ScreenMultiLock.Lock())
        {
            await Celebrate(level.StarCount);
            if (level is { IsClear: true, IsAlreadyClear: false })
                await Tween.Number(before, level.Number / levels, 1 / levels / Speed, Uncover).Ease(Ease.Linear);
            await After.Seconds(0.1, Leaving);
            ShowButtons();
        }
        if (level is { IsClear: true, IsAlreadyClear: false } && level.Number % EventManager.LevelsToReward == 0 && await ShowReward())
            ClosePopup(WayOn.SeasonEventComplete);
    }

    /// <summary>Shows this share of the bar's picture. The picture is cropped, not scaled.</summary>
    void Uncover(float rate) => Progress.Put(uncovered, BarLeft, BarTop, BarWidth * rate, BarHeight);

    /// <summary>Shows the buttons. After a clear with fewer than three stars, the player can also replay the level.</summary>
    void ShowButtons()
    {
        btnReplay.Active = level is { IsClear: true, StarCount: < 3 };
        Body.Put(BtnPlay.Owner, btnReplay.Active ? PlayBesideReplay : PlayLeft, ButtonTop, 348, 120);
        BtnPlay.Owner.Active = true;
    }

    /// <summary>Opens the level's chest. Returns whether the player has cleared all levels of the event.</summary>
    async Task<bool> ShowReward()
    {
        int index = level.Number / EventManager.LevelsToReward - 1;
        chests[index].Owner.Active = false;
        await EventRewardPopup.Open(info, index);
        coinBar.Init();
        if (!EventManager.IsCompleteEventLevels(info.Type)) return false;
        await EventAlarmPopup.Open(EVENT_POPUP_TYPE.CLEAR);
        return true;
    }

    public override void OnEscape()
    {
        if (CanPress) ClosePopup(WayOn.Close);
    }

    protected override void ClosePopup(string? answer = null) => base.ClosePopup(answer ?? WayOn.SeasonEvent);

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        video.End();
        MissionOverlay.Hide();
    }

    // ---- Rubies for a video ----

    string VideoPlacement => level.IsClear ? "Result1" : "Result-1";

    void OfferVideo()
    {
        btnVideo.Owner.Active = !Wallet.Owns("coin", ResultPopup.Wealth) && VideoOffer.IsWelcome;
        if (btnVideo.Owner.Active) video.Expose(VideoPlacement, nameof(COFFREY_WHERE.event_clear));
    }

    async Task WatchVideo()
    {
        if (await video.Watch(VideoPlacement) != Video.Result.COMPLETE_SHOW) return;
        btnVideo.Owner.Active = false;
        KzSoundHelper.Play("reward");
        Goods.Grant("coin", ResultPopup.VideoCoins, nameof(COFFREY_WHERE.event_clear), "resultvideo", CoffreyStatus.EARN_AD, willFly: true);
        await coinBar.DrawCoinWithEffect(btnVideo.Owner.WorldPosition);
    }
}
