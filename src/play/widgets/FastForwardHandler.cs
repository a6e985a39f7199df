namespace Zephra;

/// Speeds up what is left of a long volley, twice.
public sealed class FastForwardHandler : Component, IFrame
{
    /// Game seconds after the last ball has left.
    const float UntilDouble = 4, UntilTriple = 10;

    readonly SceneObject goRoot;
    readonly Label textSpeed;
    float elapsed;
    bool isCounting, isPause;

    public FastForwardHandler(SceneObject hud)
    {
        hud.Add(this);
        goRoot = hud.Panel("ui_pill", 514, 144, 90, 40);
        goRoot.Name = "speed";
        goRoot.Picture("ic_fast", 11, 6, 28, 28);
        textSpeed = goRoot.Text("", 38, 0, 46, 38, 22, Tone.Dusk);
        goRoot.Active = false;
    }

    public void Init() => ReleaseFastForward();

    /// The last ball of a volley has left.
    public void StartFastForword()
    {
        elapsed = 0;
        isCounting = true;
    }

    /// The turn is over.
    public void ReleaseFastForward()
    {
        Clock.Scale = GameManager.timeScale;
        isCounting = isPause = goRoot.Active = false;
    }

    public void Pause() => isPause = true;
    public void Resume() => isPause = false;

    public void OnFrame()
    {
        if (!isCounting || isPause) return;
        float before = elapsed;
        elapsed += Clock.GameDelta;
        if (before < UntilDouble && elapsed >= UntilDouble) SpeedUp(2);
        if (elapsed < UntilTriple) return;
        SpeedUp(3);
        isCounting = false;
    }

    void SpeedUp(int speed)
    {
        Clock.Scale = speed;
        textSpeed.Text = $"x{speed}";
        goRoot.Active = true;
        goRoot.PunchScale(0.2f, 0.3f);
    }
}
