namespace Zephra;

/// <summary>
/// The base of the popups after a level: its stars, the player's medals, the rank in the star league, the button that leads on, and the
/// animations after a clear. They answer with one of the choices in <see cref="WayOn"/>.
/// </summary>
public abstract partial class LevelEndPopup : BasePopupHandler<string>
{
    protected const float CardTop = 338;

    /// <summary>The gap between the card and the season pass below it, in canvas units.</summary>
    const float PassGap = 32;

    /// <summary>The time until a player who has lost can go on.</summary>
    const float FailPauseSeconds = 0.4f;

    static readonly string[] phrases = ["AWESOME!", "COOL!", "PERFECT!", "SUPER"];

    readonly float cardWidth;
    readonly LevelStars stars;
    readonly SceneObject rows, alreadyClear;
    readonly MedalRushRow medalRushRow;
    readonly StarLeagueRow starLeagueRow;
    readonly PremiumPassClearWidget premiumPassClearWidget;

    /// <summary>With `isShort`, the fields for medals and the league are narrow, so that a third field fits beside them.</summary>
    protected LevelEndPopup(float cardWidth = 520, bool isShort = false)
    {
        this.cardWidth = cardWidth;
        Body = Look.Popup(this);
        stars = new(Body);
        LevelInfo = Body.Card(CardTop, 0, "", width: cardWidth);
        alreadyClear = Body.Picture("ui_ok", 98, CardTop - 15, 45, 45).Owner;
        Body.CloseButton(CardTop, OnButton, cardWidth);
        CoinBar = new(Body.Counter("icon_ruby", 436, 28));

        rows = Body.Put(new("rows") { new Row(isShort ? 8 : 12) }, 0, 0, 448, 70);
        var (medal, medals) = AddRow(nameof(IconMedalRush), "image_medal_gold", isShort);
        medalRushRow = medal.Owner.Parent!.Add(new MedalRushRow(medal, medals, isShort));
        starLeagueRow = new StarLeagueRow(AddRow(nameof(IconStarLeague), "icon_starleague", isShort).Text, isShort);

        BtnPlay = Body.MainButton("btnPlay", "", 0, OnButton);
        premiumPassClearWidget = new(Body, OnButton);
    }

    protected SceneObject Body { get; }

    /// <summary>The text on the ribbon.</summary>
    protected Label LevelInfo { get; }
    protected CoinBar CoinBar { get; }
    protected Button BtnPlay { get; }

    protected LevelEnd Level { get; private set; } = null!;

    /// <summary>Whether the medals or the league have something to show.</summary>
    protected bool HasRows => medalRushRow.Owner.Active || starLeagueRow.Owner.Active;

    /// <summary>Shows a word of praise or of comfort.</summary>
    internal static void SayHowItWent(Label label, bool isClear, float size, string comfort = "TRY AGAIN!")
    {
        var (tone, color) = isClear ? (Tone.Gold, Tone.Gold.Base) : (Tone.Dusk, Tone.Dusk.Light);
        label.Style = tone.Letters(size) with { Color = color };
        label.Owner.Order = 1; // some letters reach down to the panel below, which would cut them off
        label.Say(isClear ? phrases[Random.Shared.Next(phrases.Length)] : comfort);
    }

    protected (Picture Icon, Label Text) AddRow(string name, string icon, bool isShort)
    {
        var row = isShort ? rows.Panel("ui_row", 0, 0, 144, 84) : rows.Panel("ui_row", 0, 0, 218, 70);
        row.Name = name;
        row.Add(new Button(OnButton));
        return isShort ? (row.Picture(icon, 9, 7, 64, 64), row.Text("", 72, 0, 66, 80, 28))
            : (row.Picture(icon, 10, 4, 58, 58), row.Text("", 68, 0, 138, 66, 21, align: 0));
    }

    /// <summary>
    /// Places the parts of the popup: the height of the card, and the tops of the rows and of the main button. `between` is the room for
    /// something between the card and the season pass.
    /// </summary>
    protected void Arrange(float cardHeight, float rowsTop, float playTop, float between = 0)
    {
        Body.ResizeCard(CardTop, cardHeight, cardWidth);
        Body.Put(rows, 96, rowsTop, 448, medalRushRow.Owner.Height);
        Body.Put(BtnPlay.Owner, 146, playTop, 348, 120);
        Body.Put(premiumPassClearWidget.Owner, 120, CardTop + cardHeight + PassGap + between, 400, 92);
    }

    // ---- Opening and closing ----

    protected override string EnterSound => Level.IsClear ? "clear" : "fail";
    protected override string? LeaveSound => null;

    protected override void Fill(object? param)
    {
        Level = Read(param);
        BtnPlay.Owner.Active = false;
        SetPopup();
        ShowPassAsync().Forget();
        ShowResultAsync().Forget();
    }

    /// <summary>
    /// Reads the parameter. It may also be an array: the stars, whether the level is cleared, its index and, optionally, whether it had
    /// been cleared before.
    /// </summary>
    protected virtual LevelEnd Read(object? param) => param is object[] and [int stars, bool isClear, int index, .. var more]
        ? new(index, isClear, stars, IsAlreadyClear: more is [true]) : Needed<LevelEnd>(param);

    async Task ShowResultAsync()
    {
        try
        {
            await (Level.IsClear ? SuccessAnimationAsync() : FailAnimationAsync());
        }
        finally
        {
            TurnOnPlayButton();
        }
        if (Level.IsClear) await ShowNewsAsync();
    }

    async Task FailAnimationAsync()
    {
        using (ScreenMultiLock.Lock()) await After.Seconds(FailPauseSeconds, Leaving);
    }

    protected virtual void TurnOnPlayButton() => BtnPlay.Owner.Active = true;

    /// <summary>Resets the popup to its state before the animations, for this result.</summary>
    protected virtual void SetPopup()
    {
        stars.Init(Level.IsClear);
        alreadyClear.Active = Level.IsAlreadyClear;
        medalRushRow.Refresh(Level.IsClear);
        // A newly won medal lands later. If the streak is too long to win another one, its medal is shown at once.
        if (MedalRushManager.MedalRushCount > Medal.Count) medalRushRow.ShowAnimation();
        else medalRushRow.Show(!Level.IsClear);
        starLeagueRow.Refresh();
    }

    async Task ShowPassAsync()
    {
        await After.Seconds(PassDelay, Leaving);
        premiumPassClearWidget.Expose(Pass);
    }

    protected PremiumPassClearWidgetState Pass =>
        PremiumPassManager.CanShowClearPopupWidget(Level.IsClear, Level.Number, Level.IsAlreadyClear);

    /// <summary>Seconds after which the season pass appears below the popup.</summary>
    protected virtual float PassDelay => 0;

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        MissionOverlay.Hide();
        premiumPassClearWidget.Release();
    }

    // ---- Buttons ----

    public override void OnEscape()
    {
        if (CanPress) CloseCallback(WayOn.Close);
    }

    protected void OnButton(SceneObject button)
    {
        if (!CanPress) return;
        if (!IsSilent(button.Name)) KzSoundHelper.Play(ButtonSound);
        Press(button.Name);
    }

    /// <summary>Whether a button's action has its own sound, so that the click makes none.</summary>
    protected virtual bool IsSilent(string button) => false;

    protected virtual void Press(string button)
    {
        switch (button)
        {
            case "btnPlay": CloseCallback(Level.IsClear ? WayOn.Next : WayOn.Retry); break;
            case "btnClose": CloseCallback(WayOn.Close); break;
            case nameof(PremiumPassClearWidget): PremiumPassManager.OpenPopup(season: premiumPassClearWidget.Season).Forget(); break;
            case nameof(IconMedalRush): MedalRushPopup.Open().Forget(); break;
            case nameof(IconStarLeague): ShowStarLeague().Forget(); break;
        }
    }

    /// <summary>Opens the star league. The player may join it there: then the rank is shown here.</summary>
    async Task ShowStarLeague()
    {
        await StarLeagueInvitation.ShowStarLeaguePopup();
        starLeagueRow.Refresh();
    }

    /// <summary>Closes the popup. If the player hasn't seen that a step of the season pass has opened, the pass comes next.</summary>
    protected void CloseCallback(string result) => Leave(PremiumPassManager.HasUnseenStep ? WayOn.PremiumPass : result);

    protected virtual void Leave(string result) => ClosePopup(result);
}
