using SkiaSharp;

namespace Zephra;

/// The end of a main level, cleared or lost: what it brought, and how far it is to the next prize.
public sealed class ResultPopup : LevelEndPopup
{
    /// The level's index is from 0.
    public sealed record Param(int StarCount, bool IsClear, int LevelIndex, bool IsAlreadyClear);

    /// The prizes lie so many levels apart, and then so many.
    const int FirstBlock = 10, LaterBlock = 20;

    /// Where the pack has no more prizes.
    const int LastReward = 40;

    const float BarSpeed = 1;

    static readonly string[] phrases = ["AWESOME!", "COOL!", "PERFECT!", "SUPER"];
    static readonly TextStyle won = Tone.Gold.Letters(56) with { Color = Tone.Gold.Base },
        lost = Tone.Dusk.Letters(56) with { Color = Tone.Dusk.Light };

    readonly SceneObject progress;
    readonly Label phrasesText, rubyCount;
    readonly Bar rewardProgress;
    readonly Button btnPlay, btnReplay;
    readonly Picture buttonBadge;
    bool isClear;

    public ResultPopup() : base(548)
    {
        progress = Body.Put(new("progress"), 96, 406, 448, 214);
        phrasesText = progress.Text("", 0, 12, 448, 76, 56);
        var well = progress.Panel("ui_well", 0, 98, 448, 116);
        well.Text("Next prize", 28, 8, 190, 34, 22, align: 0).Color = Tone.SecondText;
        well.Picture("icon_ruby", 232, 7, 36, 36);
        rubyCount = well.Text("", 271, 7, 80, 36, 26, align: 0);
        rubyCount.Color = Tone.Ruby.Shade;
        rewardProgress = well.Bar(26, 50, 336, 42, "ui_bar_fill_aqua");
        well.Picture("chest_bottom_free", 334, -4, 112, 112);
        well.Picture("chest_top_free", 334, -4, 112, 112);

        btnPlay = Body.MainButton("btnPlay", "", 716, OnButton);
        buttonBadge = btnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
        btnReplay = Body.Button("btnReplay", "", 92, 722, 106, 106, 45, Tone.Azure, OnButton);
        btnReplay.Owner.Picture("ic_replay", 27, 22, 52, 52);
    }

    protected override void ButtonAction(string button)
    {
        switch (button)
        {
            case "btnPlay": CloseCallback(isClear ? "next" : "retry"); break;
            case "btnReplay": CloseCallback("retry"); break;
            case "btnClose": CloseCallback("close"); break;
        }
    }

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        var level = (Param)param!;
        isClear = level.IsClear;
        KzSoundHelper.Play(isClear ? "clear" : "fail");
        SetPopup(level);
        (isClear ? SuccessAnimationAsync(level) : FailAnimationAsync()).Forget();
    }

    void SetPopup(Param level)
    {
        LevelInfo.Text = string.Format(LocalizationHelper.GetString("LEVEL - {0}"), level.LevelIndex + 1);
        btnPlay.Caption.Say(isClear ? "CONTINUE" : "RETRY");
        btnPlay.Owner.Active = btnReplay.Owner.Active = false;
        InitStars(isClear);
        phrasesText.Style = isClear ? won : lost;
        phrasesText.Say(isClear ? phrases[Random.Shared.Next(phrases.Length)] : "TRY AGAIN!");
        var type = Root.Data.pack.levelRecords[level.LevelIndex].type;
        CommonFunc.SetPopupSpriteForLevelType(type, Plate, btnPlay, buttonBadge, MainPage.gameMode, isClear);
    }

    // ---- The way to the next prize ----

    static int Progress => Root.Data.gameData.record.currentLevelIndex;

    /// The levels up to the next prize: the first one, how many they are, and the coins at their end.
    static (int BeforeTotalCount, int LevelCount, int Reward) CalculateForReward()
    {
        int length = Progress < LaterBlock ? FirstBlock : LaterBlock, start = Progress / length * length, end = start + length;
        var levels = Root.Data.pack.levelRecords;
        return (start, length, end < levels.Count ? levels[end - 1].reward : LastReward);
    }

    void DrawProgress(int done, int levelCount)
    {
        rewardProgress.Rate = (float)done / levelCount;
        rewardProgress.Label.Text = $"{done} / {levelCount}";
    }

    async Task SuccessAnimationAsync(Param level)
    {
        using (ScreenMultiLock.Lock())
        {
            var (start, levelCount, reward) = CalculateForReward();
            rubyCount.Text = $"+{reward}";
            DrawProgress(Progress - start - (level.IsAlreadyClear ? 0 : 1), levelCount);
            await After.Seconds(0.7, Leaving);
            await FillStarsAnimationAsync(level.StarCount);
            await After.Seconds(0.1, Leaving);
            await AnimateNormalProgressAsync(start, levelCount);
            TurnOnPlayButton(level.StarCount);
        }
    }

    async Task AnimateNormalProgressAsync(int start, int levelCount)
    {
        float goal = Math.Min(1, (float)(Progress - start) / levelCount);
        while (rewardProgress.Rate < goal)
        {
            rewardProgress.Rate = Math.Min(goal, rewardProgress.Rate + BarSpeed * Clock.GameDelta);
            await After.Frame(Leaving);
        }
        DrawProgress(Progress - start, levelCount);
        _ = rewardProgress.Label.Owner.ScaleTo(1.1f, 0.15f).BackAndForth(2);
        await After.Seconds(0.2, Leaving);
    }

    /// Fewer than all stars ask for another try.
    void TurnOnPlayButton(int starCount)
    {
        bool isBetterPossible = isClear && starCount < 3;
        btnReplay.Owner.Active = isBetterPossible;
        btnPlay.Owner.Active = true;
        btnPlay.Owner.Offset = btnPlay.Owner.Offset with { X = Canvas.Width / 2 + (isBetterPossible ? 60 : 0) };
    }

    async Task FailAnimationAsync()
    {
        using var _ = ScreenMultiLock.Lock();
        var (start, levelCount, reward) = CalculateForReward();
        rubyCount.Text = $"+{reward}";
        DrawProgress(Progress - start, levelCount);
        await After.Seconds(0.4, Leaving);
        TurnOnPlayButton(0);
    }
}
