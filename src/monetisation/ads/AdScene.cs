using SkiaSharp;

namespace Zephra;

/// <summary>A short scene of the game in place of an ad, above everything else. The player can leave it at any time.</summary>
abstract class AdScene : Component, IEscapeListener
{
    /// <summary>The sorting order: above the lock that keeps the player from pressing anything in the game.</summary>
    const int CanvasOrder = 31_000;

    readonly float seconds;
    readonly Backdrop sky;
    readonly Label left;
    readonly TaskCompletionSource<bool> closed = new();

    protected AdScene(Sky sky, float seconds, string message, string detail)
    {
        this.seconds = seconds;
        this.sky = new(sky);
        var screen = Canvas.Screen(GetType().Name, CanvasOrder);
        screen.Active = false;
        screen.Add(this.sky);
        Scene = screen.Put(new("scene"), 0, 0, Canvas.Width, Canvas.Height);
        var pill = screen.Panel("ui_pill", 22, 32, 104, 48);
        pill.Picture("ic_clock", 13, 8, 30, 30);
        left = pill.Text("", 40, 0, 56, 47, 26, Tone.Ink);
        Bar = screen.Bar(90, 908, 460, 42, "ui_bar_fill_green");
        screen.Text(message, 40, 980, 560, 44, 29, Tone.Ink);
        screen.Text(detail, 40, 1026, 560, 32, 21, Tone.Ink);
        screen.PictureButton("btnClose", "btn_close", 554, 21, 68, 70, _ => Close(false));
        screen.Add(this);
        World.Keep(screen);
    }

    /// <summary>The parent for the scene's parts. The countdown is above it.</summary>
    protected SceneObject Scene { get; }

    protected Bar Bar { get; }

    /// <summary>Moves the scene's parts to where they are at this time: 0 is the beginning of the scene, 1 its end.</summary>
    protected abstract void Move(float passed);

    /// <summary>Completes when the scene's background is painted.</summary>
    public Task Ready() => After.Until(() => sky.IsPainted);

    /// <summary>Plays the scene. Returns true if the player has watched it to its end.</summary>
    public Task<bool> Play()
    {
        Owner.Active = true;
        Tween.Number(0, 1, seconds, passed =>
        {
            Bar.Rate = passed;
            left.SetNumber((int)MathF.Ceiling(seconds * (1 - passed)));
            Move(passed);
        }).Ease(Ease.Linear).InRealTime().On(this).Then(() => Close(true));
        return closed.Task;
    }

    void Close(bool wasSeen)
    {
        Owner.Active = false;
        Tween.Kill(this);
        closed.TrySetResult(wasSeen);
    }

    public void OnEscape() => Close(false);

    protected override void OnEnabled()
    {
        EscapeButtonHandler.Instance.PushListener(this);
        App.MayQuit += GiveWay;
    }

    protected override void OnDisabled()
    {
        Button.MarkAllAsNew();
        EscapeButtonHandler.Instance.Remove(this);
        App.MayQuit -= GiveWay;
    }

    /// <summary>Ends the scene when the player closes the window: else it would hide the question whether to leave.</summary>
    bool GiveWay()
    {
        Close(false);
        return true;
    }

    protected override void OnDestroyed() => closed.TrySetResult(false);

    // ---- Parts of scenes ----

    /// <summary>Adds a glow, which lightens the parts behind it.</summary>
    protected void Glow(SKColor color, float x, float y, float size)
    {
        var glow = Scene.Picture("fx_glow", x, y, size, size);
        glow.Blend = SpriteBlend.Add;
        glow.Color = color;
    }

    /// <summary>Adds a cloud that moves sideways by `wind` canvas units. If this number is negative, the cloud is mirrored.</summary>
    protected void Cloud(float x, float y, float width, float wind, SKColor color)
    {
        var cloud = Scene.Picture("img_cloud", x, y, width, width / 2);
        cloud.Color = color;
        cloud.Owner.Scale = new(Math.Sign(wind), 1);
        cloud.Owner.Add(new BounceAnimation(Direction.Horizontal, wind, seconds));
    }

    protected SceneObject Kite(float x, float y, float width, float angle)
    {
        var kite = Scene.Picture("img_kite", x, y, width, width * 1.75f).Owner;
        kite.Rotation = angle;
        return kite;
    }
}
