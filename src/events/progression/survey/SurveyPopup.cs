/*
 * Moves through two states, kept in isThanking: Fill shows the invitation, and Ask switches to the
 * thanks after the trip to the browser. Buttons and Escape look at the flag: during the invitation
 * they leave without a reward, afterwards they go through Claim, which grants the rubies, lets
 * them fly and then closes the popup.
 */
namespace Zephra;

/// <summary>
/// Leads players to the survey in the browser, and thanks them when they're back. Whichever way they leave then, they get the rubies.
/// </summary>
public sealed class SurveyPopup : BasePopupHandler
{
    const float CardTop = 300;

    /// <summary>The time that the browser needs to come up.</summary>
    const double BrowserStartSeconds = 0.5;

    /// <summary>The time that the player needs to look at the game again.</summary>
    const double ReturnSeconds = 0.1;

    readonly Label title, text;
    readonly Timer timer;
    readonly SceneObject btnGet, btnClaim;
    readonly CoinBar coinBar;
    bool isThanking;

    public SurveyPopup()
    {
        var body = Look.Popup(this, _ => Leave());
        coinBar = new(body.Counter("icon_ruby", 436, 32));
        title = body.Card(CardTop, 546, "");
        body.CloseButton(CardTop, _ => Leave());
        timer = body.Countdown(230, 376, 180);
        body.Picture("icon_survey", 250, 424, 140, 140);
        text = body.Text("", 96, 568, 448, 104, 24);
        btnGet = body.MainButton("btnGet", "START", 688, _ => Press(Ask)).Owner;
        btnClaim = body.MainButton("btnClaim", "CLAIM", 688, _ => Leave()).Owner;
    }

    public static Task Open() => Open<SurveyPopup>();

    protected override void Fill(object? param) => Show(isThanking: false);

    void Show(bool isThanking)
    {
        this.isThanking = isThanking;
        title.Say(isThanking ? "THANK YOU" : "SURVEY");
        text.Say(isThanking ? "Thank you for your valuable opinion.\nPlease click the button for your gift"
            : "We'd love to hear from you!\nHelp us improve Zephra and <color=red>get\ngems</color> by completing brief survey!");
        timer.Owner.Active = btnGet.Active = !isThanking;
        btnClaim.Active = isThanking;
        // Stops the countdown in both states, so that it doesn't run on behind the thanks; only
        // the invitation starts it again below.
        timer.StopTimer();
        if (isThanking) return;
        timer.SetTimerText("Finished!");
        timer.StartTimer(SurveyManager.CanShow, SurveyManager.GetRemainDate, null, "Finished!");
    }

    async Task Ask()
    {
        Platform.Browse("survey", SurveyManager.GetSurveyLink());
        // Without this pause the next wait could end at once, because the game may still have the
        // focus until the browser comes up.
        await After.Seconds(BrowserStartSeconds, Leaving);
        await After.Until(() => App.IsFocused && !App.IsPaused, Leaving);
        await After.Seconds(ReturnSeconds, Leaving);
        Show(isThanking: true);
    }

    void Leave()
    {
        if (isThanking) Claim(withSound: true).Forget();
        else Answer();
    }

    public override void OnEscape()
    {
        if (isThanking) Claim(withSound: false).Forget();
        else base.OnEscape();
    }

    async Task Claim(bool withSound)
    {
        // GetReward grants rubies on each call, so this check has to come before it.
        if (!CanPress) return;
        StopActing();
        if (withSound) KzSoundHelper.Play(ButtonSound);
        // Grants before the animation, so the rubies don't depend on its running to the end.
        SurveyManager.GetReward();
        await coinBar.DrawCoinWithEffect(btnClaim.WorldCenter);
        ClosePopup();
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
    }
}
