using SkiaSharp;

namespace Zephra;

/// What the popups after a level share: stars on the ribbon, the player's streak and place in the league, and what follows a clear.
public abstract partial class LevelEndPopup : BasePopupHandler
{
    const float CardTop = 338, ContentTop = 406, CardHeight = 548, RowsTop = 632, RaysSpeed = 30;

    /// How much lower the contents stand while streak and league have nothing to show.
    const float RowsRoom = 34;

    /// Middles, sizes and angles.
    static readonly (float X, float Y, float Size, float Rotation)[] starPlaces =
        [(186, 250, 142, 13), (320, 206, 198, 0), (454, 250, 142, -13)];

    readonly List<SceneObject> stars = [];
    readonly List<Particles> starParticles = [];
    readonly SceneObject rays;
    readonly Particles confetti;
    readonly IconMedalRush iconMedalRush;
    readonly IconStarLeague iconStarLeague;
    CancellationTokenSource leaving = new();

    protected LevelEndPopup()
    {
        Body = Look.Popup(this);
        rays = Body.Put(new("rays") { new ShineRotate(RaysSpeed) }, -30, -50, 700, 700);
        rays.Add(new Picture("fx_rays") { Color = SKColors.White.WithAlpha(128), TakesPointer = false });
        confetti = Body.Put(new("confetti"), 200, 230, 240, 60).Add(new Particles("fx_confetti")
        {
            PlaysWhenShown = false, Burst = 30, Life = (2.5f, 4), Direction = (20, 160), Speed = (350, 1000), Gravity = 330, Drag = 1.6f,
            Spin = (-90, 90), Tumble = (120, 360), Scale = (0.8f, 1.2f),
            Colors = [Tone.Lemon.Base, Tone.Emerald.Base, Tone.Azure.Base, Tone.Violet.Base, Tone.Pink.Base, Tone.Vermilion.Base],
        });
        LevelInfo = Body.Card(CardTop, CardHeight, "");
        Decoration.SnowOnCard(Body, CardTop);
        Plate = new(Body, CardTop + 52);
        foreach (var place in starPlaces) AddStar(place);
        Body.CloseButton(CardTop, OnButton);
        CoinBar = new(Body.Counter("icon_ruby", 436, 32));
        Content = Body.Put(new("content"), 96, ContentTop, 448, RowsTop - ContentTop);

        var rows = Body.Put(new("rows") { new Row(12) }, 96, RowsTop, 448, 70);
        var medal = Row(rows, "IconMedalRush", "image_medal_gold");
        iconMedalRush = medal.Row.Add(new IconMedalRush(medal.Icon, medal.Text));
        var league = Row(rows, "IconStarLeague", "icon_starleague");
        iconStarLeague = league.Row.Add(new IconStarLeague(league.Text));
        PremiumPassClearWidget = Body.Put(new("PremiumPassClearWidget"), 120, CardTop + CardHeight + 32, 400, 92).Add(new PremiumPassClearWidget());
    }

    protected SceneObject Body { get; }

    /// Between the ribbon and the rows of streak and league, 448 wide.
    protected SceneObject Content { get; }
    protected Label LevelInfo { get; }
    protected LevelTypePlate Plate { get; }
    protected CoinBar CoinBar { get; }
    protected PremiumPassClearWidget PremiumPassClearWidget { get; }
    protected override bool IsDestroyAfterClose => false;

    /// Ends what the popup does by itself, so that it never touches the next one.
    protected CancellationToken Leaving => leaving.Token;

    void AddStar((float X, float Y, float Size, float Rotation) place)
    {
        var (x, y, size, rotation) = place;
        Body.Picture("img_star_off", x - size / 2, y - size / 2, size, size).Owner.Rotation = rotation;
        starParticles.Add(Body.Put(new("sparks"), x - 20, y - 20, 40, 40).Add(new Particles("fx_shard")
        {
            PlaysWhenShown = false, Burst = 12, Life = (0.4f, 0.7f), Speed = (250, 520), Drag = 3, Gravity = 500,
            Spin = (-360, 360), Tumble = (180, 540), Scale = (0.8f, 1.5f), Colors = [Tone.Gold.Light, Tone.Gold.Base],
        }));
        var star = Body.Picture("img_star_on", x - size / 2, y - size / 2, size, size).Owner;
        star.Rotation = rotation;
        stars.Add(star);
    }

    (SceneObject Row, Picture Icon, Label Text) Row(SceneObject rows, string name, string icon)
    {
        var row = rows.Panel("ui_row", 0, 0, 218, 70);
        row.Name = name;
        row.Add(new Button(OnButton));
        return (row, row.Picture(icon, 10, 4, 58, 58), row.Text("", 68, 0, 138, 66, 21, align: 0));
    }

    // ---- Coming and going ----

    /// Nothing is left of the last level.
    protected void SetHead(int levelIndex, bool isClear)
    {
        leaving = new();
        LevelInfo.Say(new("LEVEL - {0}", levelIndex + 1));
        foreach (var star in stars) star.Scale = default;
        rays.Active = isClear;
        if (isClear) confetti.Play();
        iconMedalRush.Refresh();
        iconMedalRush.Show(!isClear || MedalRushManager.MedalRushCount > IconMedalRush.MostMedals);
        iconStarLeague.Refresh();
        bool hasRows = iconMedalRush.Owner.Active || iconStarLeague.Owner.Active;
        Body.Put(Content, 96, ContentTop + (hasRows ? 0 : RowsRoom), Content.Width, Content.Height);
    }

    /// For who stays a while after the player has chosen.
    protected void EndCelebration() => leaving.Cancel();

    public override void OnWillLeave()
    {
        EndCelebration();
        HideMissionOverlay();
        PremiumPassClearWidget.Release();
    }

    public override void OnEscape()
    {
        if (CanPress) CloseCallback("close");
    }

    protected void OnButton(SceneObject button)
    {
        if (!CanPress) return;
        KzSoundHelper.Play("btn");
        ButtonAction(button.Name);
    }

    protected virtual void ButtonAction(string button)
    {
        switch (button)
        {
            case "btnClose": CloseCallback("close"); break;
            case "IconMedalRush": PopupManager.Show("MedalRushPopup"); break;
            case "IconStarLeague": PopupManager.Show("StarLeaguePopup"); break;
        }
    }

    /// A step of the season pass that the player hasn't seen goes before all else.
    protected void CloseCallback(string result) =>
        Leave(PremiumPassManager.IsStepUpgradable(SeasonCountType.CURRENT, SeasonCountType.PREVIOUS) ? "premiumpass" : result);

    protected virtual void Leave(string result) => ClosePopup(result);
}
