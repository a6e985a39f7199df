namespace Zephra;

/// The first clear of a level that has a prize.
public sealed class ClearRewardPopup : LevelEndPopup
{
    /// The level's index is from 0; the reward is in coins.
    public sealed record Param(int StarCount, int LevelIndex, int Reward);

    readonly Label txtLevelCount, txtRewardCoinCount;
    readonly SceneObject itemShine;
    readonly Button btnPlay;
    readonly Picture buttonBadge;

    public ClearRewardPopup() : base(548)
    {
        Body.Text("You've won a prize!", 96, 424, 448, 40, 27);
        itemShine = Body.Put(new("itemShine"), 220, 470, 200, 200);
        itemShine.Picture("chest_bottom_free", 0, 0, 200, 200);
        itemShine.Picture("chest_top_open_free", 0, 0, 200, 200);
        txtLevelCount = Body.Text("", 96, 600, 100, 40, 22);
        txtRewardCoinCount = Body.Text("", 400, 540, 140, 60, 45, Tone.Ruby);
        btnPlay = Body.MainButton("btnPlay", "CONTINUE", 716, OnButton);
        buttonBadge = btnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
    }

    /// The coins are the player's together with the clear, before anything is shown.
    public static void GetReward(int reward)
    {
        Wallet.Gain("coin", reward, "ClearReward");
        Wallet.Save();
    }

    protected override void ButtonAction(string button) => CloseCallback(button == "btnPlay" ? "next" : "close");

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        var level = (Param)param!;
        KzSoundHelper.Play("clear");
        LevelInfo.Text = string.Format(LocalizationHelper.GetString("LEVEL - {0}"), level.LevelIndex + 1);
        txtLevelCount.Text = level.LevelIndex < 20 ? "10 / 10" : "20 / 20";
        txtRewardCoinCount.Text = $"+{level.Reward}";
        InitStars(isClear: true);
        var type = Root.Data.pack.levelRecords[level.LevelIndex].type;
        CommonFunc.SetPopupSpriteForLevelType(type, Plate, btnPlay, buttonBadge, MainPage.gameMode, isClear: true);
        SuccessAnimationAsync(level.StarCount).Forget();
    }

    async Task SuccessAnimationAsync(int starCount)
    {
        using var _ = ScreenMultiLock.Lock();
        await After.Seconds(0.7, Leaving);
        await FillStarsAnimationAsync(starCount);
    }

    protected override void CloseCallback(string result) => FlyAndClose(result).Forget();

    async Task FlyAndClose(string result)
    {
        KzSoundHelper.Play("reward");
        await CoinBar.DrawCoinWithEffect(itemShine.WorldPosition);
        ClosePopup(result);
    }
}
