namespace Zephra;

/// The end of a main level, cleared or lost: what it brought, and how far it is to the next prize.
public sealed class ResultPopup : LevelEndPopup
{
    /// The level's index is from 0.
    public sealed record Param(int StarCount, bool IsClear, int LevelIndex, bool IsAlreadyClear);

    /// So many levels lie between two prizes: at first, and from where the first stretch would be as long.
    const int FirstStretch = 10, LaterStretch = 20;

    /// Where the pack has no more prizes.
    const int LastReward = 40;

    /// A video brings so many coins, to those who have fewer than that.
    const int VideoReward = 10, Wealth = 90;

    /// Of the bar, in a second.
    const float BarSpeed = 1;

    /// How much lower the season pass stands while a video is offered.
    const float VideoRoom = 90;

    static readonly string[] phrases = ["AWESOME!", "COOL!", "PERFECT!", "SUPER"];

    readonly Label phrasesText, rubyCount;
    readonly Bar rewardProgress;
    readonly Button btnPlay, btnReplay, btnVideo;
    readonly Picture buttonBadge;
    readonly VideoOffer video = new("ResultCoinPopup");
    readonly float passPlace;
    Param level = null!;

    public ResultPopup()
    {
        passPlace = PremiumPassClearWidget.Owner.Offset.Y;
        phrasesText = Content.Text("", 0, 0, 448, 100, 56);
        var well = Content.Panel("ui_well", 0, 98, 448, 116);
        well.Text("Next prize", 28, 8, 190, 34, 22, align: 0).Color = Tone.SecondText;
        well.Picture("icon_ruby", 232, 7, 36, 36);
        rubyCount = well.Text("", 271, 7, 80, 36, 26, align: 0);
        rubyCount.Color = Tone.Ruby.Shade;
        rewardProgress = well.Bar(26, 50, 336, 42, "ui_bar_fill_aqua");
        well.Picture("chest_bottom_free", 334, -4, 112, 112);
        well.Picture("chest_top_free", 334, -4, 112, 112);

        btnPlay = Body.MainButton("btnPlay", "", 716, OnButton);
        Decoration.SnowOnButton(btnPlay);
        buttonBadge = btnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
        btnReplay = Body.Button("btnReplay", "", 86, 722, 106, 106, 45, Tone.Azure, OnButton);
        btnReplay.Owner.Picture("ic_replay", 27, 22, 52, 52);
        btnVideo = Body.Button("btnVideo", "", 164, 912, 312, 84, 28, Tone.Azure, OnButton, "ic_video");
    }

    int Level => level.LevelIndex + 1;

    protected override void ButtonAction(string button)
    {
        switch (button)
        {
            case "btnPlay": CloseCallback(level.IsClear ? "next" : "retry"); break;
            case "btnReplay": CloseCallback("retry"); break;
            case "btnVideo": ShowVideo().Forget(); break;
            default: base.ButtonAction(button); break;
        }
    }

    public override void OnWillEnter(object? param)
    {
        level = (Param)param!;
        KzSoundHelper.Play(level.IsClear ? "clear" : "fail");
        SetPopup();
        (level.IsClear ? SuccessAnimationAsync() : FailAnimationAsync()).Forget();
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        video.End();
    }

    // ---- Set-up ----

    void SetPopup()
    {
        SetHead(level.LevelIndex, level.IsClear);
        btnPlay.Owner.Active = btnReplay.Owner.Active = false;
        btnPlay.Caption.Say(level.IsClear ? "CONTINUE" : "RETRY");
        CommonFunc.SetPopupSpriteForLevelType(Type, Plate, btnPlay, buttonBadge, MainPage.gameMode, level.IsClear);
        SetPhraseText();
        SetVideoButton();
        PremiumPassClearWidget.Expose(PremiumPassManager.CanShowClearPopupWidget(level.IsClear, Level, level.IsAlreadyClear));
        PremiumPassClearWidget.Owner.Offset = PremiumPassClearWidget.Owner.Offset with { Y = passPlace - (btnVideo.Owner.Active ? VideoRoom : 0) };
    }

    LevelType Type => Root.Data.pack.levelRecords[level.LevelIndex].type;

    /// Smaller and lower where the plate of a hard level hangs above it.
    void SetPhraseText()
    {
        bool isPlated = Plate.Owner.Active;
        var (tone, color) = level.IsClear ? (Tone.Gold, Tone.Gold.Base) : (Tone.Dusk, Tone.Dusk.Light);
        phrasesText.Style = tone.Letters(isPlated ? 48 : 56) with { Color = color };
        phrasesText.Owner.Offset = phrasesText.Owner.Offset with { Y = isPlated ? -62 : -50 };
        phrasesText.Say(level.IsClear ? phrases[Random.Shared.Next(phrases.Length)] : "TRY AGAIN!");
    }

    // ---- The way to the next prize ----

    static int Cleared => Root.Data.gameData.record.currentLevelIndex;

    /// The levels before this stretch, how long it is, and the coins at its end.
    static (int BeforeTotalCount, int LevelCount, int Reward) CalculateForReward()
    {
        int length = Cleared < LaterStretch ? FirstStretch : LaterStretch, start = Cleared / length * length, end = start + length;
        var levels = Root.Data.pack.levelRecords;
        return (start, length, end < levels.Count ? levels[end - 1].reward : LastReward);
    }

    void DrawRewardCount(int done, int levelCount)
    {
        rewardProgress.Rate = (float)done / levelCount;
        rewardProgress.Label.Text = $"{done} / {levelCount}";
    }

    async Task SuccessAnimationAsync()
    {
        var (start, levelCount, reward) = CalculateForReward();
        rubyCount.Text = $"+{reward}";
        int done = Cleared - start;
        DrawRewardCount(level.IsAlreadyClear ? done : Math.Max(0, done - 1), levelCount);
        try
        {
            await CelebrateAsync(level.StarCount, Type);
            using var _ = ScreenMultiLock.Lock();
            await AnimateNormalProgressAsync(done, levelCount);
            if (!level.IsAlreadyClear) await AnimatePremiumPassProgressAsync(Level);
        }
        finally
        {
            TurnOnPlayButton();
        }
        if (await ShowPremiumPassAlarmPopupAsync()) return;
        if (IsStarQuestTutorialDue) await ShowStarQuestTutorialPopupAsync();
        await ShowStarLeagueAlarmPopupAsync();
    }

    async Task AnimateNormalProgressAsync(int done, int levelCount)
    {
        float goal = Math.Min(1, (float)done / levelCount);
        while (rewardProgress.Rate < goal)
        {
            rewardProgress.Rate = Math.Min(goal, rewardProgress.Rate + BarSpeed * Clock.GameDelta);
            await After.Frame(Leaving);
        }
        DrawRewardCount(done, levelCount);
        _ = rewardProgress.Label.Owner.ScaleTo(1.1f, 0.15f).BackAndForth(2);
        await After.Seconds(0.2, Leaving);
    }

    async Task FailAnimationAsync()
    {
        using var _ = ScreenMultiLock.Lock();
        var (start, levelCount, reward) = CalculateForReward();
        rubyCount.Text = $"+{reward}";
        DrawRewardCount(Cleared - start, levelCount);
        await After.Seconds(0.4, Leaving);
        TurnOnPlayButton();
    }

    /// Whoever has missed a star may want another try.
    void TurnOnPlayButton()
    {
        btnReplay.Owner.Active = level is { IsClear: true, StarCount: < 3 };
        btnPlay.Owner.Active = true;
        btnPlay.Owner.Offset = btnPlay.Owner.Offset with { X = Canvas.Width / 2 + (btnReplay.Owner.Active ? 60 : 0) };
    }

    /// True when the player leaves for the pass, which has just opened.
    async Task<bool> ShowPremiumPassAlarmPopupAsync()
    {
        if (level.IsAlreadyClear || Level != PassLevel || !PremiumPassManager.CanShowAlarmPopup) return false;
        await PopupManager.ShowAsync("PremiumPassAlarmPopup", 0);
        PremiumPassManager.DidShowStartPopup = true;
        ClosePopup("premiumpass");
        return true;
    }

    async Task ShowStarLeagueAlarmPopupAsync()
    {
        if (!StarLeagueManager.CanShowPopup) return;
        await PopupManager.ShowAsync("StarLeagueAlarmPopup");
        StarLeagueManager.SetPopupIndex();
        ClosePopup("starleague");
    }

    // ---- Coins for a video ----

    string VideoPlacement => level.IsClear ? "Result1" : "Result-1";

    void SetVideoButton()
    {
        btnVideo.Owner.Active = Wallet.GetItemCount("coin") < Wealth && !PurchaseManager.IsPurchaseToday() && AdManager.IsPossibleToShowVideo();
        if (!btnVideo.Owner.Active) return;
        btnVideo.Caption.Say(new("WATCH: +{0} <sprite=0>", VideoReward));
        video.Expose(VideoPlacement, Cleared + 1, "clear");
    }

    async Task ShowVideo()
    {
        if (await video.Watch(VideoPlacement, Cleared + 1) != Video.Result.COMPLETE_SHOW) return;
        btnVideo.Owner.Active = false;
        KzSoundHelper.Play("reward");
        Wallet.Gain("coin", VideoReward, "resultvideo");
        Wallet.Save();
        CoffreyLogger.InventoryLog(CoffreyStatus.EARN_AD, COFFREY_WHERE.clear, COFFREY_INVEN.coin, VideoReward);
        AppsFlyerLogger.SendEvent("Coffrey_Use");
        await CoinBar.DrawCoinWithEffect(btnVideo.Owner.WorldPosition);
    }
}
