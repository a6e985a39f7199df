namespace Zephra;

/// Nothing is left to break: a tap on the board calls the balls back that still fly.
public sealed class TapToSkip : Component, IFrame
{
    const float FadeSeconds = 0.4f;

    readonly SceneObject area = new("skip");
    readonly Label text;

    public TapToSkip(SceneObject hud)
    {
        BoardFrame.Cover(hud, area).Add(new Button(_ => Skip()));
        text = area.Text("", 46, 560, 500, 60, 33, Tone.Dusk);
        text.Say("TAP TO SKIP");
        area.Active = false;
    }

    static GameManager Game => GameManager.Instance;

    public void OnFrame()
    {
        bool canSkip = Game.State == GameManager.STATE.MOVE_BALL && Game.RemoveBlocks.TrueForAll(static block => block.IsRemove);
        if (area.Active == canSkip) return;
        area.Active = canSkip;
        text.Alpha = 0;
        if (canSkip) text.AlphaTo(1, FadeSeconds);
    }

    static void Skip()
    {
        KzSoundHelper.Play("btn");
        Game.StopAllBall();
    }
}
