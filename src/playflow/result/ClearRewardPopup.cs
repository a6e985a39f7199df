namespace Zephra;

/// The first clear of a main level that has a prize. On every way out, the coins fly to their counter.
public sealed class ClearRewardPopup : LevelEndPopup
{
    /// The level's index is from 0; the reward is in coins.
    public sealed record Param(int StarCount, int LevelIndex, int Reward);

    /// A video brings the reward so many times more.
    const int VideoFactor = 2;

    const string VideoPlacement = "Packclear";

    readonly SceneObject itemShine;
    readonly Bar txtLevelCount;
    readonly Label txtRewardCoinCount;
    readonly Button btnPlay, btnVideo;
    readonly Picture buttonBadge;
    readonly VideoOffer video = new("ClearDoublePopup");
    Param level = null!;

    public ClearRewardPopup()
    {
        txtLevelCount = Content.Bar(50, 20, 348, 42, "ui_bar_fill_aqua");
        txtLevelCount.Rate = 1;
        itemShine = Content.Put(new("itemShine"), 30, 62, 168, 168);
        itemShine.Picture("chest_bottom_free", 0, 0, 168, 168);
        itemShine.Picture("chest_top_open_free", 0, 0, 168, 168);
        Content.Picture("icon_ruby", 206, 108, 84, 84);
        txtRewardCoinCount = Content.Text("", 292, 104, 150, 92, 56, Tone.Ruby, align: 0);
        btnPlay = Body.MainButton("btnPlay", "CONTINUE", 716, OnButton);
        Decoration.SnowOnButton(btnPlay);
        buttonBadge = btnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
        btnVideo = Body.Button("btnVideo", "", 164, 912, 312, 84, 28, Tone.Azure, OnButton, "ic_video");
    }

    /// Together with the clear, before anything is shown.
    public static void GetReward(int reward) => Gain(reward, "ClearReward", CoffreyStatus.EARN, "PACK_CLEAR");

    static void Gain(int coins, string source, CoffreyStatus status, string reason)
    {
        Wallet.Gain("coin", coins, source);
        Wallet.Save();
        CoffreyLogger.InventoryLog(status, COFFREY_WHERE.clear, COFFREY_INVEN.coin, coins);
        AnalyticsHelper.LogEvent("Economy", reason, "Coin", 0, coins);
    }

    protected override void ButtonAction(string button)
    {
        switch (button)
        {
            case "btnPlay": CloseCallback("next"); break;
            case "btnVideo": ShowVideo().Forget(); break;
            default: base.ButtonAction(button); break;
        }
    }

    public override void OnWillEnter(object? param)
    {
        level = (Param)param!;
        KzSoundHelper.Play("clear");
        SetPopup();
        SuccessAnimationAsync().Forget();
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        video.End();
    }

    void SetPopup()
    {
        int number = level.LevelIndex + 1;
        SetHead(level.LevelIndex, isClear: true);
        CoinBar.InitWithout(level.Reward);
        txtLevelCount.Label.Text = number <= 20 ? "10 / 10" : "20 / 20";
        txtRewardCoinCount.Text = $"+{level.Reward}";
        btnVideo.Owner.Active = AdManager.IsPossibleToShowVideo() && !PurchaseManager.IsPurchaseToday();
        btnVideo.Caption.Say(new("WATCH: +{0} <sprite=0>", VideoFactor * level.Reward));
        if (btnVideo.Owner.Active) video.Expose(VideoPlacement, number + 1, "clear");
        PremiumPassClearWidget.Expose(PremiumPassManager.CanShowClearPopupWidget(true, number, false));
        CommonFunc.SetPopupSpriteForLevelType(Type, Plate, btnPlay, buttonBadge, MainPage.gameMode, isClear: true);
    }

    LevelType Type => Root.Data.pack.levelRecords[level.LevelIndex].type;

    async Task SuccessAnimationAsync()
    {
        await CelebrateAsync(level.StarCount, Type);
        using (ScreenMultiLock.Lock())
        {
            await AnimatePremiumPassProgressAsync(level.LevelIndex + 1);
            await After.Seconds(0.2, Leaving);
        }
        if (IsStarQuestTutorialDue) await ShowStarQuestTutorialPopupAsync();
        else await ShowRatePopupAsync();
    }

    async Task ShowRatePopupAsync()
    {
        if (level.LevelIndex + 1 == RateManager.NotOpenLevel || !RateManager.CanShow) return;
        object? answer = await PopupManager.ShowAsync("RatePopup");
        RateManager.SetShown();
        if (answer is not "yes") return;
        RateManager.SetRateComplete();
        PopupManager.Show("ThankyouPopup");
    }

    // ---- Coins fly ----

    async Task ShowVideo()
    {
        if (await video.Watch(VideoPlacement, level.LevelIndex + 2) != Video.Result.COMPLETE_SHOW) return;
        btnVideo.Owner.Active = false;
        Gain(VideoFactor * level.Reward, "ClearRewardVideo", CoffreyStatus.EARN_AD, "PACK_CLEAR_VIDEO");
        CloseCallback("next");
    }

    protected override void Leave(string result) => AnimRuby(result).Forget();

    async Task AnimRuby(string result)
    {
        EndCelebration();
        KzSoundHelper.Play("reward");
        await CoinBar.DrawCoinWithEffect(itemShine.WorldPosition);
        ClosePopup(result);
    }
}
