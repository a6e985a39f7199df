namespace Zephra;

/// <summary>
/// When no block is left to break, a tap anywhere calls the flying balls back. After some seconds, they come back without a tap.
/// </summary>
public sealed class TapToSkip : Component, IFrame, ITappable
{
    /// <summary>
    /// The distance by which the touch area reaches beyond the canvas on all sides, in canvas units. It covers windows of any shape.
    /// </summary>
    const float Beyond = 3000;

    /// <summary>The time after which the balls are called back without a tap.</summary>
    const float MaxWaitSeconds = 2.5f;

    readonly SceneObject area = new("area", Canvas.Width, Canvas.Height) { new TouchArea(Beyond) };
    float waited;

    public TapToSkip(SceneObject hud)
    {
        hud.Put(new("skip") { area, this }, 0, 0, Canvas.Width, Canvas.Height);
        area.Text("", 70, 694, 500, 60, 33, Tone.Dusk).Say("TAP TO SKIP");
        area.Active = false;
    }

    static GameManager Game => GameManager.Instance;

    public void OnFrame()
    {
        area.Active = Game.State == GameManager.STATE.MOVE_BALL && Game.IsNothingLeft;
        if (!area.Active) waited = 0;
        else if (!Game.IsPaused) waited += Clock.FrameDelta;
        if (waited >= MaxWaitSeconds) Game.CallBallsHome();
    }

    public void OnTap(Touch touch)
    {
        KzSoundHelper.Play("btn");
        Game.CallBallsHome();
    }
}
