/*
 * Announces the start or the end of a season in one reusable layout. The constructor builds the
 * parts with general wording, and the two static openers pass a type that Fill turns into a call
 * of Show. Show picks the theme, text and countdown for the season and moves the lower parts to
 * fit. Fill then records that the announcement was made.
 */
namespace Zephra;

/// <summary>Tells the player that a season has begun or ended.</summary>
public sealed class PremiumPassAlarmPopup : BasePopupHandler
{
    const float Top = 250, Height = 636, EndHeight = 606;

    readonly SceneObject body, button;
    readonly Celebration celebration;
    readonly Label titleText, contentText;
    readonly Picture presentImage;
    readonly Timer timer;

    public PremiumPassAlarmPopup()
    {
        body = Look.Popup(this, _ => Answer());
        celebration = new(body, 320, 320, 1075);
        titleText = body.Card(Top, Height, "SEASON PASS", 35, tone: Tone.Violet);
        body.CloseButton(Top, _ => Answer());
        presentImage = body.Picture("img_premiumpass_start", 100, 319, 440, 253);
        timer = body.Countdown(240, 568);
        // Hidden until Show needs it, so a popup opened without a type has no countdown.
        timer.Owner.Active = false;
        contentText = body.Text("Clear levels to collect badges\nand reach the next prize!", 72, 608, 496, 110, 24);
        button = body.MainButton("btnContinue", "CONTINUE", 726, _ => Answer()).Owner;
    }

    protected override bool IsDestroyAfterClose => true;

    /// <summary>Announces the player's current season.</summary>
    public static Task OpenStart() => Open<PremiumPassAlarmPopup>(PremiumPassAlarmPopypType.Start);

    /// <summary>Announces the end of the player's last season.</summary>
    public static Task OpenEnd() => Open<PremiumPassAlarmPopup>(PremiumPassAlarmPopypType.End);

    /// <summary>Fills the popup. Without a type as the parameter, it only explains the season pass.</summary>
    protected override void Fill(object? param)
    {
        switch (param)
        {
            case PremiumPassAlarmPopypType.Start:
                Show(PremiumPassManager.CurrentSeasonInfo, isStart: true);
                PremiumPassManager.DidShowStartPopup = true;
                break;
            case PremiumPassAlarmPopypType.End:
                Show(PremiumPassManager.LastEndedSeason, isStart: false);
                PremiumPassManager.SetEndTold();
                break;
        }
    }

    /// <summary>
    /// A null season gets the plain theme, so the title is then "PREMIUM PASS".
    /// </summary>
    void Show(SeasonInfo? season, bool isStart)
    {
        var theme = PremiumPassTheme.Of(season);
        titleText.Say(theme.TitleText);
        presentImage.Name = theme.StartImage;
        contentText.Say(new(isStart
            ? "<color=#f86605>{0}</color> has started!\nCollect badges to get big rewards."
            : "<color=#f86605>{0}</color> has ended!\nNew <color=#f86605>PREMIUM PASS</color> will start soon!",
                new Phrase(theme.TitleText)));
        celebration.Show(isStart);
        timer.Owner.Active = isStart;
        if (isStart && season != null) timer.CountDown(season.EndTime);
        // The end text has no countdown above it, so the card is 636 - 606 = 30 shorter. Text and
        // button move up by the same amount: the button goes from 726 to 696.
        float missing = isStart ? 0 : Height - EndHeight;
        body.ResizeCard(Top, Height - missing);
        body.Put(contentText.Owner, 72, 608 - missing, 496, 110);
        body.Put(button, 146, 726 - missing, button.Width, button.Height);
    }

    /// <summary>
    /// Stops the countdown, which would otherwise outlast the visible popup.
    /// </summary>
    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
    }
}

public enum PremiumPassAlarmPopypType { Start, End }
