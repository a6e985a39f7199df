/*
 * Builds the pass in two stages, first as the player last saw it and then animated to how it
 * stands now. Fill picks the season and the state, and Show builds the head and the track from the
 * previous count. Once the popup has entered, Animate plays the sequence for the stored state.
 * Buying goes through Show and Animate again on the same popup, while claiming a reward only
 * refreshes the track. The season, the bar and the timer are null until Fill has run.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>The season pass: its header with the progress, and the track of steps below.</summary>
public sealed partial class PremiumPassPopup : BasePopupHandler
{
    /// <summary>The heights of the track's rows, in canvas units.</summary>
    public const float TicketLineHeight = 120, NormalRewardLineHeight = 200, BonusRewardLineHeight = 340;

    const float HeadHeight = 300;

    /// <summary>
    /// How far the season's colour goes on above and below the canvas, in canvas units: tall windows show more than the canvas.
    /// </summary>
    const float Beyond = 600;

    readonly PlaneMeshObject ends = new(SKColors.Black);
    readonly SceneObject head;
    readonly PremiumPassTrack track;
    SeasonInfo season = null!;
    PremiumPassProgressBar progressBar = null!;
    Timer timer = null!;

    /// <summary>
    /// The parts are added from back to front: the track slides under the head, and the overlay
    /// covers both. What depends on the season is left to Show.
    /// </summary>
    public PremiumPassPopup()
    {
        var body = Look.Popup(this);
        body.Picture("ui_shadow", -26, -Beyond, Canvas.Width + 52, Canvas.Height + 2 * Beyond);
        body.Put(new("ends") { ends }, 0, -Beyond, Canvas.Width, Canvas.Height + 2 * Beyond);
        track = new(this, body, HeadHeight, Canvas.Height - HeadHeight);
        head = body.Put(new("head"), 0, 0, Canvas.Width, HeadHeight);
        overlay = body.Put(new("overlay") { new PlaneMeshObject(Tone.Curtain.WithAlpha(200)) }, 0, 0, Canvas.Width, Canvas.Height);
    }

    /// <summary>Opens the pass of a season, or of the player's current one if it's null.</summary>
    public static Task Open(PremiumPassPopupState state, SeasonInfo? season = null) =>
        Open<PremiumPassPopup>(new object?[] { state, season });

    protected override void Fill(object? param)
    {
        season = PremiumPassManager.SeasonIn(param);
        // The state may come alone or as the first item of an array, as Open sends it. Anything
        // else, such as null or an empty array, means ProgressCheck.
        Show((param is object?[] and [var asked, ..] ? asked : param) as PremiumPassPopupState? ?? PremiumPassPopupState.ProgressCheck);
    }

    /// <summary>
    /// Sets everything to the previous count, not the current one, because the animation that
    /// follows needs the difference. BuildHead has to run before the bar is filled, since it
    /// creates the bar.
    /// </summary>
    void Show(PremiumPassPopupState state)
    {
        this.state = state;
        overlay.Active = false;
        overlay.Clear();
        var theme = PremiumPassTheme.Of(season);
        ends.Color = theme.Open.Line;
        BuildHead(theme);
        int seen = season.GetOpenSteps(SeasonCountType.PREVIOUS);
        progressBar.UpdateProgressInstantly(season, season.PreviousCount);
        track.Show(season, theme, seen);
        // The tutorial starts at the last step because it scrolls through to the first. Otherwise
        // the last step seen open is shown: with 3 open steps, that is index 2.
        track.SetScrollPosition(state == PremiumPassPopupState.Tutorial ? season.LastIndex : seen - 1);
        AddCheats();
    }

    public override void OnDidEnter(object? param) => Animate().Forget();

    public override void OnEscape()
    {
        // Animate resets the flag in a finally block, so Escape works again even after a cancelled
        // animation.
        if (!isAnimation) base.OnEscape();
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
        track.RemoveCurrentBubble();
        // These buttons are registered with the manager under this popup, so they have to be taken
        // back here.
        CheatPadManager.RemoveCheatButtons(this);
    }

    // ---- The head ----

    void BuildHead(PremiumPassTheme theme)
    {
        // Buying builds the head a second time, so the old one has to go; the bar and the timer
        // are replaced as well.
        head.Clear();
        if (theme.IsPlain)
        {
            head.Put(new("background") { new PassHeadBackground() }, 0, 0, Canvas.Width, HeadHeight);
            // The rays reach from 19 to 337, below the head's 300, and start left of the canvas.
            // The clip keeps them off the track.
            var light = head.Put(new("light") { new Clip() }, 0, 0, Canvas.Width, HeadHeight);
            light.Picture("fx_rays", -55, 19, 318, 318).Color = SKColors.White.WithAlpha(87);
        }
        else head.Picture(theme.Head, 0, 0, Canvas.Width, HeadHeight);
        // The edge runs from 297 to 302, just where the shadow begins.
        head.Put(new("edge") { new PlaneMeshObject(theme.Tone.Base) }, 0, HeadHeight - 3, Canvas.Width, 5);
        head.Put(new("shadow") { new PlaneMeshObject(new(0x590A0A1E)) }, 0, HeadHeight + 2, Canvas.Width, 6);
        head.TileButton("btnBack", "ic_back", 14, 14, 74, 80, _ => Answer());
        head.PictureButton("btnHelp", "ui_help", 558, 17, 68, 70, _ => Press(OpenHelp));
        BuildTitle(theme);
        head.Picture(theme.PresentImage, 8, 127, 192, 102);
        var offer = head.Text("", 206, 116, theme.IsPlain ? 400 : 296, 34, 20, theme.IsPlain ? Tone.Ink : theme.Tone, align: 0);
        offer.Say(season.IsPremium ? "Two prizes at every stage" : "A second prize at every stage");
        BuildActivateButton();
        progressBar = new(head, 52, 242, 530, 42);
        progressBar.Owner.Add(new Button(_ => Press(OpenHelp)));
    }

    /// <summary>Builds the title. The title of a holiday's pass has the holiday's colour and a white outline.</summary>
    void BuildTitle(PremiumPassTheme theme)
    {
        if (theme.IsPlain) head.Text(theme.TitleText, 100, 14, 440, 54, 33, Tone.Gold).Color = theme.Title;
        else
        {
            // The same text is drawn twice in the same place. The wider outline of the lower one
            // stays visible as a ring around the white outline of the upper one.
            var edge = head.Text(theme.TitleText, 96, 16, 452, 56, 36, theme.Tone);
            edge.Style = edge.Style with { OutlineWidth = 0.17f };
            var title = head.Text(theme.TitleText, 96, 16, 452, 56, 36, theme.Tone);
            title.Style = title.Style with { Color = theme.Title, Outline = SKColors.White, OutlineWidth = 0.09f, Drop = 0 };
        }
        // The timer has to exist before BuildActivateButton, which starts it.
        timer = head.Countdown(250, theme.IsPlain ? 66 : 72, 140);
        var pill = timer.Owner.Get<Picture>()!;
        if (!theme.IsPlain) (pill.Name, pill.Color) = ("ui_pill_white", theme.Title);
    }

    void BuildActivateButton()
    {
        if (!season.IsPremium)
        {
            var activate = head.Button("ActivateButton", "ACTIVATE", 206, 152, 270, 80, 33, Tone.Leaf, _ => Buy().Forget());
            timer.CountDown(season.EndTime, () => activate.Interactable = false);
            // The callback above handles a season that ends while the pass is open, and this line
            // one that was over already. HasEnded is read only after CountDown has received the
            // end time.
            activate.Interactable = !timer.HasEnded;
            return;
        }
        timer.CountDown(season.EndTime);
        var bought = head.Panel("btn_premiumpass_selected", 206, 152, 270, 78);
        bought.Picture("ui_ok", 16, 15, 48, 48);
        bought.Text("ACTIVATED", 70, 12, 186, 50, 28, Tone.Violet).Color = Tone.Gold.Light;
    }

    // ---- What the player does ----

    void OpenHelp() => PremiumPassHelpPopup.Open(season).Forget();

    public async Task Buy()
    {
        if (!CanPress || season.IsPremium || timer.HasEnded) return;
        KzSoundHelper.Play(ButtonSound);
        // If the activation returns false, the pass stays as it is.
        if (!await PremiumPassManager.Activate(season, nameof(COFFREY_WHERE.iap_premiumpass))) return;
        Show(PremiumPassPopupState.Purchase);
        // OnDidEnter belongs to the popup's entry, so the purchase animation has to be started
        // here.
        await Animate();
    }

    public async Task Claim(SeasonStepRewardInfo reward)
    {
        if (!CanPress) return;
        track.RemoveCurrentBubble();
        KzSoundHelper.Play(ButtonSound);
        // The season is passed along because the pass may have been opened for one other than the
        // current. The track is refreshed only once this call has finished.
        await PremiumPassManager.GetReward(reward.ParentStepInfo.StepNumber, reward.RewardType, season);
        track.Refresh();
    }
}
