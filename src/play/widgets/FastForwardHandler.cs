namespace Zephra;

/// <summary>Speeds up long volleys in two steps, and slows down the last hit.</summary>
public sealed class FastForwardHandler : Component, IFrame
{
    /// <summary>The game time after the last launch until the speed doubles and triples.</summary>
    const float SecondsUntilDouble = 4, SecondsUntilTriple = 10;

    /// <summary>The slow motion of the last hit: its duration in real time, and the factor for the speed.</summary>
    const float SlowSeconds = 0.3f, SlowSpeed = 0.4f;

    readonly SceneObject goRoot;
    readonly Label textSpeed;
    float elapsed, speed = 1, slowLeft;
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

    /// <summary>Called when the last ball of a volley was launched.</summary>
    public void StartFastForword()
    {
        elapsed = 0;
        isCounting = true;
    }

    /// <summary>Returns to the normal speed.</summary>
    public void ReleaseFastForward()
    {
        slowLeft = 0;
        Clock.Scale = speed = GameManager.timeScale;
        isCounting = isPause = goRoot.Active = false;
    }

    /// <summary>Starts a short slow motion.</summary>
    public void SlowDown()
    {
        slowLeft = SlowSeconds;
        Clock.Scale = SlowSpeed;
    }

    public void Pause() => isPause = true;
    public void Resume() => isPause = false;

    public void OnFrame()
    {
        if (slowLeft > 0 && (slowLeft -= Clock.FrameDelta) <= 0) Clock.Scale = speed;
        if (!isCounting || isPause) return;
        float before = elapsed;
        elapsed += Clock.GameDelta;
        if (before < SecondsUntilDouble && elapsed >= SecondsUntilDouble) SpeedUp(2);
        if (elapsed < SecondsUntilTriple) return;
        SpeedUp(3);
        isCounting = false;
    }

    void SpeedUp(int times)
    {
        speed = times;
        if (slowLeft <= 0) Clock.Scale = speed;
        textSpeed.Text = $"x{times}";
        goRoot.Active = true;
        goRoot.PunchScale(0.2f, 0.3f);
    }
}
