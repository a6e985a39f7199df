namespace Zephra;

/// <summary>
/// Shown after the first clear of a level that brings a reward. However the player leaves, the rubies fly to their counter first.
/// </summary>
public sealed class ClearRewardPopup : MainLevelEndPopup
{
    /// <summary>A video brings this many times the reward in addition.</summary>
    const int VideoFactor = 2;

    readonly SceneObject itemShine;
    readonly Bar txtLevelCount;
    readonly Label txtRewardCoinCount;

    public ClearRewardPopup() : base("ClearDoublePopup")
    {
        txtLevelCount = Content.Bar(50, 20, 348, 42, "ui_bar_fill_aqua");
        txtLevelCount.Rate = 1;
        itemShine = Content.Put(new("btnRuby") { new Button(OnButton) }, 30, 62, 168, 168);
        itemShine.Picture("chest_bottom_free", 0, 0, 168, 168);
        itemShine.Picture("chest_top_open_free", 0, 0, 168, 168);
        Content.Picture("icon_ruby", 206, 108, 84, 84);
        txtRewardCoinCount = Content.Text("", 292, 104, 150, 92, 56, Tone.Ruby, align: 0);
        BtnPlay.Caption.Say("CONTINUE");
    }

    public static Task<string?> Open(LevelEnd level) => Open<ClearRewardPopup>(level);

    /// <summary>
    /// Reads the parameter: a <see cref="LevelEnd"/>, whose reward was granted with the clear, or an array of stars, index and reward,
    /// which is granted here.
    /// </summary>
    protected override LevelEnd Read(object? param)
    {
        if (param is not (object[] and [int stars, int index, int reward])) return base.Read(param);
        GetReward(reward);
        return new(index, IsClear: true, stars, Reward: reward);
    }

    /// <summary>Grants the rubies for a clear. <see cref="LevelClear"/> saves both together, before this popup opens.</summary>
    public static void GetReward(int reward) => Gain(reward, "ClearReward", CoffreyStatus.EARN, "PACK_CLEAR");

    static void Gain(int coins, string source, CoffreyStatus status, string reason)
    {
        Goods.Grant("coin", coins, nameof(COFFREY_WHERE.clear), source, status, willFly: true);
        AnalyticsHelper.LogEvent("Economy", reason, "Coin", 0, coins);
    }

    protected override void SetPopup()
    {
        base.SetPopup();
        ShowCoins();
        BtnPlay.Owner.Active = true; // at once, since nothing is counted up here
        int stretch = NextPrize.LengthOfStretch(Level.LevelIndex);
        txtLevelCount.Label.Text = $"{stretch} / {stretch}";
        txtRewardCoinCount.Text = $"+{Level.Reward}";
    }

    protected override async Task AnimateProgressAsync()
    {
        await AnimatePremiumPassProgressAsync();
        await After.Seconds(0.2, Leaving);
    }

    protected override async Task ShowNewsAsync()
    {
        if (!await ShowStarQuestTutorialPopupAsync() && RateManager.IsDue(Level.Number)) await RateManager.Ask();
    }

    /// <summary>Shows the player's rubies without the level's reward, which still has to fly to the counter.</summary>
    protected override void ShowCoins() => CoinBar.InitWithout(Math.Min(Level.Reward, Wallet.GetItemCount("coin")));

    protected override bool IsSilent(string button) => button is "btnPlay" or "btnRuby" or "btnClose";

    /// <summary>Handles a press. The chest does the same as the main button.</summary>
    protected override void Press(string button) => base.Press(button == "btnRuby" ? "btnPlay" : button);

    protected override int VideoReward => VideoFactor * Level.Reward;
    protected override string VideoPlacement => "Packclear";

    protected override void GetVideoReward()
    {
        Gain(VideoReward, "ClearRewardVideo", CoffreyStatus.EARN_AD, "PACK_CLEAR_VIDEO");
        CloseCallback(WayOn.Next);
    }

    protected override void Leave(string result) => AnimRuby(result).Forget();

    async Task AnimRuby(string result)
    {
        StopActing();
        KzSoundHelper.Play("reward");
        await CoinBar.DrawCoinWithEffect(itemShine.WorldPosition);
        ClosePopup(result);
    }
}
