namespace Zephra;

/// <summary>
/// The result of a main level that was lost, or that brings no reward this time. Shows the progress towards the next reward.
/// </summary>
public sealed class ResultPopup : MainLevelEndPopup
{
    /// <summary>Players with at least this many rubies are offered no video after a main level or a holiday's level.</summary>
    internal const int Wealth = 90;

    /// <summary>The number of rubies for a video after a main level or a holiday's level.</summary>
    internal const int VideoCoins = 10;

    readonly Label phrasesText;
    readonly NextPrize nextPrize;

    public ResultPopup() : base("ResultCoinPopup")
    {
        phrasesText = Content.Text("", 0, 0, 448, 100, 56);
        nextPrize = new(Content, 0, 98);
    }

    public static Task<string?> Open(LevelEnd level) => Open<ResultPopup>(level);

    protected override void SetPopup()
    {
        base.SetPopup();
        BtnPlay.Caption.Say(Level.IsClear ? "CONTINUE" : "RETRY");
        SetPhraseText();
        nextPrize.Show(isClearPending: Level is { IsClear: true, IsAlreadyClear: false });
    }

    /// <summary>Shows the praise. If the plate of a hard level hangs above it, the praise is smaller and lower.</summary>
    void SetPhraseText()
    {
        bool isPlated = Plate.Owner.Active;
        phrasesText.Owner.Offset = phrasesText.Owner.Offset with { Y = isPlated ? -62 : -50 };
        SayHowItWent(phrasesText, Level.IsClear, isPlated ? 48 : 56);
    }

    protected override float PassDelay => BtnVideo.Owner.Active ? 0.5f : 0;

    protected override async Task AnimateProgressAsync()
    {
        await nextPrize.Animate(Leaving);
        if (!Level.IsAlreadyClear) await AnimatePremiumPassProgressAsync();
    }

    /// <summary>Shows the main button, and beside it a button to play the level again if the player has missed a star.</summary>
    protected override void TurnOnPlayButton()
    {
        base.TurnOnPlayButton();
        BtnReplay.Active = Level is { IsClear: true, StarCount: < 3 };
        BtnPlay.Owner.Offset = BtnPlay.Owner.Offset with { X = Canvas.Width / 2 + (BtnReplay.Active ? 60 : 0) };
    }

    protected override async Task ShowNewsAsync()
    {
        if (await ShowPremiumPassAlarmPopupAsync()) return;
        await ShowStarQuestTutorialPopupAsync();
        await ShowStarLeagueAlarmPopupAsync();
    }

    /// <summary>Announces the season pass if it has just opened. Returns true if the player then leaves for it.</summary>
    async Task<bool> ShowPremiumPassAlarmPopupAsync()
    {
        if (Level.IsAlreadyClear || !Opening.SeasonPass.IsOpenedBy(Level.Number) || !PremiumPassManager.CanShowAlarmPopup) return false;
        await PremiumPassAlarmPopup.OpenStart();
        ClosePopup(WayOn.PremiumPass);
        return true;
    }

    protected override int VideoReward => VideoCoins;
    protected override bool CanOfferVideo => !Wallet.Owns("coin", Wealth) && base.CanOfferVideo;
    protected override string VideoPlacement => Level.IsClear ? "Result1" : "Result-1";

    protected override void GetVideoReward()
    {
        KzSoundHelper.Play("reward");
        Goods.Grant("coin", VideoReward, nameof(COFFREY_WHERE.clear), "resultvideo", CoffreyStatus.EARN_AD, willFly: true);
        AppsFlyerLogger.SendEvent("Coffrey_Use");
        CoinBar.DrawCoinWithEffect(BtnVideo.Owner.WorldPosition).Forget();
    }
}
