namespace Zephra;

/// <summary>Sells a season's pass until the season ends. Answers whether the player has bought it.</summary>
public sealed class PremiumPassPurchasePopup : BasePopupHandler<bool>
{
    const float Top = 178;

    readonly Label titleText, subtitleText;
    readonly Picture presentImage;
    readonly Timer timer;
    readonly SceneObject continueBadge, prizes;
    readonly Button buy;
    string where = "";
    SeasonInfo season = null!;
    ChanceInfoLogger? chanceInfoLogger;

    public PremiumPassPurchasePopup()
    {
        var body = Look.Popup(this);
        titleText = body.Card(Top, 780, "", 35, tone: Tone.Violet);
        body.CloseButton(Top, _ => Answer());
        presentImage = body.Picture("img_premiumpass_start", 100, 243, 440, 253);
        timer = body.Countdown(240, 468);
        continueBadge = body.Picture("img_tag_best", 69, 260, 174, 60).Owner;
        continueBadge.Rotation = 8;
        continueBadge.Text("PLAY ON FREE", 18, 8, 138, 40, 17, Tone.Pink);
        continueBadge.Active = false;
        subtitleText = body.Text("", 92, 514, 456, 46, 26);
        prizes = body.Put(new("prizes"), 96, 564, 448, 208);
        buy = body.MainButton("btnBuy", "", 798, _ => OnClickBuy(), size: 50);
        body.PlayMoneyNote(0, 966, Canvas.Width);
    }

    /// <summary>
    /// Opens the offer. `where` is a name in COFFREY_WHERE. With `isToPlayOn` the pass is offered as a way to play on after a lost level.
    /// </summary>
    public static Task<bool> Open(SeasonInfo season, string where, bool isToPlayOn) => Open<PremiumPassPurchasePopup>(
        new object[] { isToPlayOn ? PremiumPassPurchasePopupType.Continue : PremiumPassPurchasePopupType.Normal, where, season });

    /// <summary>
    /// Offers the pass of the given season. Without a parameter it's the player's season, and all other settings stay as they were the last
    /// time.
    /// </summary>
    protected override void Fill(object? param)
    {
        if (param is object[] and [PremiumPassPurchasePopupType type, string place, ..])
            (continueBadge.Active, where) = (type == PremiumPassPurchasePopupType.Continue, place);
        season = PremiumPassManager.SeasonIn(param);
        var theme = PremiumPassTheme.Of(season);
        titleText.Say(theme.TitleText);
        subtitleText.Say(theme.OfferText);
        presentImage.Name = theme.StartImage;
        ShowPrizes();
        timer.CountDown(season.EndTime, ShowButton);
        ShowButton();
        chanceInfoLogger = new(where, How.ICON_TOUCH);
    }

    /// <summary>Shows all premium rewards of the season. The four with the highest numbers are larger and stand above the others.</summary>
    void ShowPrizes()
    {
        const int large = 4;
        prizes.Clear();
        RewardInfo[] totals = [.. RewardInfo.Total(season.StepInfos.SelectMany(step => step.Premium.RewardDatas))
            .OrderByDescending(prize => prize.count).ThenBy(prize => prize.itemId, StringComparer.Ordinal)];
        for (int i = 0; i < totals.Length; i++)
        {
            var (x, y, width, height, picture) = i < large ? (i * 114f, 0f, 106f, 108f, 72f) : ((i - large) * 91f, 116f, 84f, 92f, 56f);
            var well = prizes.Panel("ui_well", x, y, width, height);
            well.Picture(totals[i].SmallPicture, (width - picture) / 2, 7, picture, picture);
            well.Text("", 4, height - 36, width - 8, 34, picture * 0.32f).Text = $"×{totals[i].count}";
        }
    }

    void ShowButton()
    {
        buy.ShowPrice(CoffreyInstance.GetShopItemByID(PremiumPassManager.BundleId)!);
        buy.Interactable &= !timer.HasEnded;
    }

    void OnClickBuy()
    {
        if (!CanPress) return;
        KzSoundHelper.Play(ButtonSound);
        if (timer.HasEnded || !PurchaseManager.Buy(PremiumPassManager.BundleId, where, PremiumPassManager.BundleId, chanceInfoLogger,
            ends: SeasonInfo.Premium(season.SeasonNumber)))
        {
            ShowButton();
            return;
        }
        PremiumPassLogger.SendPurchaseLog(season, where);
        ClosePopup(true);
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
        chanceInfoLogger?.EndProcessWith("");
    }
}

public enum PremiumPassPurchasePopupType { Normal, Continue }
