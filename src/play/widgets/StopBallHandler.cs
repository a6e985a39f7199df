namespace Zephra;

/// <summary>Lets the button that calls the balls back pulse when they have hit nothing for a while.</summary>
public sealed class StopBallHandler(ItemButton button) : Component, IFrame
{
    /// <summary>The game time without a hit until the button pulses.</summary>
    const float IdleSeconds = 5;

    /// <summary>Seconds of game time since the last hit.</summary>
    float deltaTime;
    bool isCounting, isPause;

    public void Init() => Stop();

    /// <summary>Called at the start of a volley.</summary>
    public void StartTime() => isCounting = true;

    /// <summary>Called when a block was hit.</summary>
    public void Reset() => deltaTime = 0;

    public void Stop()
    {
        isCounting = isPause = button.IsAdvised = false;
        deltaTime = 0;
    }

    public void Pause() => isPause = true;
    public void Resume() => isPause = false;

    public void OnFrame()
    {
        if (!isCounting || isPause || (deltaTime += Clock.GameDelta) < IdleSeconds) return;
        isCounting = false;
        button.IsAdvised = true;
    }
}
