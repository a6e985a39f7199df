namespace Zephra;

/// <summary>Opens before a level: shows its board and lets the player choose boosters. Answers whether the level is played.</summary>
public sealed class ReadyPopup : BasePopupHandler<bool>
{
    const float CardTop = 176, CardHeight = 748, StreakTop = 956;

    /// <summary>The top of the banner about the race, in canvas units.</summary>
    const float RaceTop = 1022;

    /// <summary>The top of the row with the medals if the race's banner is below it, in canvas units.</summary>
    const float StreakAboveRace = 923;

    /// <summary>How long the popup says that boosters are locked.</summary>
    const float LockSeconds = 2;

    /// <summary>The time until the rewards of an extreme level are explained for the first time.</summary>
    const float TutorialPauseSeconds = 1;

    /// <summary>The time for which the rewards of an extreme level are explained.</summary>
    const float TutorialSeconds = 4;

    /// <summary>The centres of the boosters. Two share a position, as the ghost remover is only shown in levels with ghosts.</summary>
    static readonly (string Booster, float X)[] places =
    [
        (ReadyBooster.BubbleBall, 150), (ReadyBooster.FlameBall, 263), (ReadyBooster.TrioBall, 377),
        (ReadyBooster.RemoveGhost, 490), (ReadyBooster.Add5Ball, 490),
    ];

    readonly SceneObject body;
    readonly Label levelInfo, caption;
    readonly LevelTypePlate plate;
    readonly ExtremeRewardButton extremeRewardButton;
    readonly LevelPreview preview;
    readonly ReadyBoosterWidget[] readyBoosterWidgets;
    readonly Button btnPlay;
    readonly Picture buttonBadge;
    readonly StreakRow streak;
    readonly TolvarRacePopupBanner race;
    readonly VideoOffer video = new("ReadyBallPopup");
    LevelData level = null!;
    GameMode mode = GAME_MODE.NORMAL;

    public ReadyPopup()
    {
        body = Look.Popup(this, _ => Answer());
        levelInfo = body.Card(CardTop, CardHeight, "");
        Decoration.SnowOnCard(body, CardTop, isTime: IsChristmas);
        Decoration.EasterGrass(body, CardTop + CardHeight, () => mode is HolidayMode { Holiday: EVENT_TYPE.EASTER });
        body.CloseButton(CardTop, _ => Answer());
        new CoinBar(body.Counter("icon_ruby", 436, 28, tapped: _ => OpenStore()));
        preview = new(body, 136, CardTop + 84);
        plate = new(body, CardTop + 34);
        caption = body.Text("", 96, 584, 448, 38, 22);
        caption.Color = Tone.SecondText;
        var row = body.Put(new("boosters"), 0, 634, Canvas.Width, 100);
        readyBoosterWidgets =
        [
            .. places.Select(place => new ReadyBoosterWidget(row, ReadyBoosterManager.GetReadyBooster(place.Booster), place.X,
                widget => Press(() => SetReadyBooster(widget)))),
        ];
        btnPlay = body.MainButton("btnPlay", "PLAY", 764, _ => Answer(true), size: 50);
        Decoration.SnowOnButton(btnPlay, IsChristmas);
        buttonBadge = btnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
        streak = new(body, () => Press(() => MedalRushPopup.Open()));
        race = new(body, 14, RaceTop);
        extremeRewardButton = new(body, CardTop);

        bool IsChristmas() => mode is HolidayMode { Holiday: EVENT_TYPE.CHRISTMAS };
    }

    int LevelNumber => level.index + 1;
    bool AreBoostersOpen => ReadyBoosterManager.AreOpen(mode);

    /// <summary>
    /// Whether a bundle for hard levels is offered now. It comes before the player chooses boosters, since it contains some.
    /// </summary>
    bool IsBundleDue => mode.IsMain && AreBoostersOpen && level.type != LevelType.NORMAL && HardLevelBundleManager.CanShow(level);

    // ---- Opening and closing ----

    public static Task<bool> Open(LevelData level, GameMode mode) => Open<ReadyPopup>((level, mode));

    /// <summary>
    /// Opens the popup, and pays for the chosen boosters if the player wants to play. Returns the parameter for the play page, or null if
    /// the player doesn't play, if a clear no longer counts, or if a choice between two saves comes first.
    /// </summary>
    public static async Task<PlayPage.PlayPageParam?> OpenAndPay(LevelData level, GameMode mode)
    {
        PlayPage.PlayPageParam start = new(level, mode);
        bool MayPlay() => mode.IsOn && !MirraneHelper.IsChoiceDue;
        return MayPlay() && await Open(level, mode) && MayPlay() && !PageManager.IsChanging
            ? start with { boosters = ReadyBoosterManager.UseReadyBooster() } : null;
    }

    /// <summary>
    /// Opens the popup for a page that offers levels. If the player wants to play, the play page opens, and the method returns true.
    /// </summary>
    public static async Task<bool> OpenAndPlay(LevelData level, GameMode mode)
    {
        if (await OpenAndPay(level, mode) is not { } start) return false;
        PageManager.Change(nameof(PlayPage), start);
        return true;
    }

    /// <summary>Shows the level. If the popup is opened by its name, the parameter is an array of a level and a mode's number.</summary>
    protected override void Fill(object? param)
    {
        (level, mode) = param is object[] and [LevelData data, GAME_MODE number] ? (data, number) : Needed<(LevelData, GameMode)>(param);
        levelInfo.Say(CommonFunc.GetLevelInfoText(level, mode));
        CommonFunc.SetPopupSpriteForLevelType(level.type, plate, btnPlay, buttonBadge, mode, isClear: false);
        Decoration.RefreshAll(Owner);
        preview.Show(level, mode);
        ReadyBoosterManager.Init();
        InitReadyBoosterWidgets();
        CoffreyStage.SetStageName(CommonFunc.GetStageNameByLevel(level, mode));
        extremeRewardButton.Owner.Active = mode is ExtremeMode;
        streak.Show(mode, mode.IsRaced && TolvarRaceHelper.IsUnlocked ? StreakAboveRace : StreakTop);
        race.Owner.Active = mode.IsRaced;
        body.Active = !IsBundleDue; // otherwise, the player could choose boosters before the offer opens
    }

    public override void OnDidEnter(object? param) => ShowWhatIsDue().Forget();

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        extremeRewardButton.Release();
        video.End();
    }

    /// <summary>Deselects the boosters if the player doesn't play.</summary>
    protected override void ClosePopup(bool isPlaying = false)
    {
        if (!isPlaying) ReadyBoosterManager.Init();
        base.ClosePopup(isPlaying);
    }

    void OpenStore()
    {
        if (CanPress) StorePopup.Open().Forget();
    }

    // ---- Popups that open by themselves ----

    async Task ShowWhatIsDue()
    {
        if (IsBundleDue) await OpenHardLevelBundlePopup();
        if (mode.IsMain && ReadyBoosterManager.CanShowTutorial) await ItemTutorialPopup.Open<ReadyBoosterTutorialPopup>();
        if (mode is ExtremeMode && !ExtremeLevelManager.DidShowRewardTutorial) await OpenExtremeRewardTutorial();
    }

    async Task OpenExtremeRewardTutorial()
    {
        using (ScreenMultiLock.Lock()) await After.Seconds(TutorialPauseSeconds);
        extremeRewardButton.ShowRewardInfo(TutorialSeconds);
        ExtremeLevelManager.DidShowRewardTutorial = true;
    }

    async Task OpenHardLevelBundlePopup()
    {
        await HardLevelBundlePopup.Open(level.index);
        body.Active = true;
        foreach (var widget in readyBoosterWidgets) widget.Refresh();
        await Animation!.AnimationIn();
    }

    // ---- Boosters ----

    void InitReadyBoosterWidgets()
    {
        Tween.Kill(caption);
        caption.Owner.Active = AreBoostersOpen; // nobody is asked to choose boosters before they're available
        caption.Say("Choose your boosters");
        bool isHard = mode.IsMain && FailRush.GetShowBoosterGlow(LevelNumber);
        bool hasGhosts = level.tiles.Exists(tile => tile.type is TileType.GO or TileType.GC);
        foreach (var widget in readyBoosterWidgets)
        {
            widget.Owner.Active = widget.Booster.Name switch
            {
                ReadyBooster.RemoveGhost => hasGhosts,
                ReadyBooster.Add5Ball => !hasGhosts,
                _ => true,
            };
            widget.IsOpen = AreBoostersOpen;
            widget.IsAdvised = isHard;
            widget.Refresh();
        }
        if (!AdManager.IsPossibleToShowVideo()) return;
        AnalyticsHelper.LogEvent("Video", "Readypopup", "Loaded", $"{LevelNumber}");
        if (AreBoostersOpen) video.Follow("ready", How.START_EXPOSURE);
    }

    void SetReadyBooster(ReadyBoosterWidget widget)
    {
        var booster = widget.Booster;
        if (!AreBoostersOpen) ShowReadyBoosterLockText();
        else if (booster.IsRewardItem) WatchVideo(widget).Forget();
        else if (booster.IsUse || booster.IsOwned || CanPay(booster)) booster.IsUse = !booster.IsUse;
        else StorePopup.Open(lacksCoins: true).Forget();
        widget.Refresh();
    }

    static bool CanPay(ReadyBooster booster) => Wallet.Owns("coin", ReadyBoosterManager.GetUsedTotalPrice() + booster.Price);

    /// <summary>Shows a video for the booster, which is then chosen. Tapping it again doesn't deselect it.</summary>
    async Task WatchVideo(ReadyBoosterWidget widget)
    {
        if (widget.Booster.IsUse || await video.Watch("readybooster") != Video.Result.COMPLETE_SHOW) return;
        widget.Booster.IsUse = true;
        widget.Refresh();
    }

    void ShowReadyBoosterLockText()
    {
        Tween.Kill(caption);
        caption.Owner.Active = true;
        caption.Say(new("These unlock at level {0}", Opening.Boosters.Level));
        new Sequence().Wait(LockSeconds).Then(() => caption.Owner.Active = false).Id(caption);
    }
}
