using SkiaSharp;

namespace Zephra;

/// What the popups after a level share: stars on the ribbon, the player's streak and his place in the league, and what follows a clear.
public abstract class LevelEndPopup : BasePopupHandler
{
    protected const float CardTop = 338;
    const float RaysSpeed = 30;

    /// Middles, sizes and angles.
    static readonly (float X, float Y, float Size, float Rotation)[] starPlaces =
        [(186, 250, 142, 13), (320, 206, 198, 0), (454, 250, 142, -13)];

    readonly List<SceneObject> stars = [];
    readonly List<Particles> starParticles = [];
    readonly SceneObject rays;
    readonly Particles confetti;
    CancellationTokenSource leaving = new();

    protected LevelEndPopup(float cardHeight)
    {
        Body = Look.Popup(this);
        rays = Body.Put(new("rays") { new ShineRotate(RaysSpeed) }, -30, -50, 700, 700);
        rays.Add(new Picture("fx_rays") { Color = SKColors.White.WithAlpha(128), TakesPointer = false });
        LevelInfo = Body.Card(CardTop, cardHeight, "");
        Plate = new(Body, CardTop + 52);
        foreach (var place in starPlaces) AddStar(place);
        Body.CloseButton(CardTop, OnButton);
        CoinBar = new(Body.Counter("icon_ruby", 436, 32));
        confetti = Body.Put(new("confetti"), 40, -60, 560, 20).Add(new Particles("fx_confetti")
        {
            PlaysWhenShown = false, Burst = 10, Rate = 20, Duration = 1, Life = (3, 5), Speed = (0, 160), Direction = (180, 360),
            Gravity = 200, Drag = 0.8f, Spin = (-90, 90), Tumble = (120, 360), Scale = (0.7f, 1.1f),
            Colors = [Tone.Lemon.Base, Tone.Emerald.Base, Tone.Azure.Base, Tone.Violet.Base, Tone.Pink.Base, Tone.Vermilion.Base],
        });
    }

    protected SceneObject Body { get; }
    protected Label LevelInfo { get; }
    protected LevelTypePlate Plate { get; }
    protected CoinBar CoinBar { get; }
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

    // ---- Coming and going ----

    /// Nothing is left of the last level.
    protected void InitStars(bool isClear)
    {
        foreach (var star in stars) star.Scale = default;
        rays.Active = isClear;
        if (isClear) confetti.Play();
    }

    public override void OnWillEnter(object? param) => leaving = new();

    public override void OnWillLeave() => leaving.Cancel();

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

    protected abstract void ButtonAction(string button);

    protected virtual void CloseCallback(string result) => ClosePopup(result);

    // ---- After a clear, step by step ----

    protected async Task FillStarsAnimationAsync(int starCount)
    {
        for (int i = 0; i < Math.Min(starCount, stars.Count); i++)
        {
            KzSoundHelper.Play("star");
            _ = new Sequence().Append(stars[i].ScaleTo(1.2f, 0.1f)).Append(stars[i].ScaleTo(1, 0.1f));
            starParticles[i].Play();
            await After.Seconds(0.25, Leaving);
        }
    }
}
