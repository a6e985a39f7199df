namespace QarthPlatform.Trovan;

/// <summary>Tells of changes that come in bursts, once a burst. Every further change shortens the wait.</summary>
public sealed class ThrottleAction(double duration)
{
    const double Haste = 0.8;

    double rest;
    bool isWaiting;

    public event Action? OnEventAction;

    public void ThrottleInvoke()
    {
        rest *= Haste;
        if (!isWaiting) Throttle().Forget();
    }

    /// <summary>Drops changes that are still waiting to be told.</summary>
    public void Forget() => isWaiting = false;

    async Task Throttle()
    {
        isWaiting = true;
        for (rest = duration; rest > 0; rest -= Clock.FrameDelta) await After.Frame();
        isWaiting = false;
        OnEventAction.Call();
    }
}
