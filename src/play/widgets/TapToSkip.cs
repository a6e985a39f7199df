namespace Zephra;

/// Nothing is left to break: a tap anywhere calls the balls home that still fly.
public sealed class TapToSkip : Component, IFrame, ITappable
{
    /// Over the edges of any window.
    const float Beyond = 3000;

    readonly SceneObject area = new("area", Canvas.Width, Canvas.Height) { new TouchArea(Beyond) };

    public TapToSkip(SceneObject hud)
    {
        hud.Put(new("skip") { area, this }, 0, 0, Canvas.Width, Canvas.Height);
        area.Text("", 70, 694, 500, 60, 33, Tone.Dusk).Say("TAP TO SKIP");
        area.Active = false;
    }

    static GameManager Game => GameManager.Instance;

    public void OnFrame() => area.Active = Game.State == GameManager.STATE.MOVE_BALL && Game.IsNothingLeft;

    public void OnTap(Touch touch)
    {
        KzSoundHelper.Play("btn");
        Game.CallBallsHome();
    }
}
