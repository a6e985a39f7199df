namespace Zephra;

/// Advises to call the balls back when they have hit nothing for a while.
public sealed class StopBallHandler(ItemButton button) : Component, IFrame
{
    /// Of game time.
    const float Patience = 5;

    float deltaTime;
    bool isCounting, isPause;

    public void Init() => Stop();

    /// A volley begins.
    public void StartTime() => isCounting = true;

    /// A block was hit.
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
        if (!isCounting || isPause || (deltaTime += Clock.GameDelta) < Patience) return;
        isCounting = false;
        button.IsAdvised = true;
    }
}
