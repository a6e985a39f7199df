using SkiaSharp;

namespace Zephra;

/// <summary>
/// The result of an extreme level. After a clear, the reward is shown next. Then the next level follows, as there's no second try.
/// </summary>
public sealed class ExtremeResultPopup : LevelEndPopup
{
    const float CardWidth = 508, WinHeight = 553, FailHeight = 450;

    readonly Label phrasesText;
    readonly SceneObject goReward;
    readonly ExtremeChest chest;

    public ExtremeResultPopup() : base(CardWidth)
    {
        Body.SetRibbon(LevelInfo, Tone.Pink);
        BtnPlay.Caption.Say("CONTINUE");
        phrasesText = Body.Text("", 96, 404, 448, 80, 54);
        goReward = Body.Panel("img_board_pink", 96, 486, 448, 262);
        goReward.Put(new("light") { new Clip(18) }, 6, 6, 436, 244)
            .Picture("fx_rays", -64, -154, 563, 563).Color = SKColors.White.WithAlpha(216);
        goReward.Picture("fx_glow", 77, -21, 294, 294);
        chest = new(goReward, 102, -14, 243);
    }

    public static Task<string?> Open(LevelEnd level) => Open<ExtremeResultPopup>(level);

    protected override void SetPopup()
    {
        base.SetPopup();
        Body.Active = true;
        LevelInfo.Say(new("EXTREME LEVEL - {0}", Level.Number));
        if (Level.IsClear) Arrange(WinHeight, 768, 0);
        else Arrange(FailHeight, 512, 624);
        goReward.Active = Level.IsClear;
        SayHowItWent(phrasesText, Level.IsClear, 54, "NEXT TIME!");
        if (Level.IsClear) CoinBar.InitWithout(ExtremeLevelManager.RewardCoins);
    }

    protected override async Task AnimateProgressAsync()
    {
        await AnimatePremiumPassProgressAsync();
        await chest.Rock();
    }

    /// <summary>Shows the main button only after a loss. After a clear, the next popup opens by itself.</summary>
    protected override void TurnOnPlayButton()
    {
        if (!Level.IsClear) base.TurnOnPlayButton();
    }

    protected override async Task ShowNewsAsync()
    {
        Body.Active = false;
        await ExtremeRewardPopup.Open();
        CloseCallback(WayOn.Next);
    }

    protected override void Press(string button)
    {
        if (button == "btnPlay") CloseCallback(WayOn.Next);
        else base.Press(button);
    }

    /// <summary>Closes the popup without an animation, so that the next popup can open at once.</summary>
    protected override void ClosePopup(string? answer = null)
    {
        if (PopupManager.CurrentPopup == this && !PopupManager.IsChanging) PopupManager.CloseImmediate(answer);
        else base.ClosePopup(answer);
    }
}
