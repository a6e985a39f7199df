namespace QarthPlatform.Trovan;

/// <summary>
/// Tells of changes that come in bursts, once a burst. Every further change shortens the wait. What a listener changes is told with the
/// next one.
/// </summary>
public sealed class ThrottleAction(double duration)
{
    const double Haste = 0.8;

    readonly PerWorld<bool> isWaiting = new();
    double rest;

    public event Action? OnEventAction;

    public void ThrottleInvoke()
    {
        rest *= Haste;
        if (!isWaiting.Value) Throttle().Forget();
    }

    async Task Throttle()
    {
        isWaiting.Value = true;
        for (rest = duration; rest > 0; rest -= Clock.FrameDelta) await After.Frame();
        OnEventAction.Call();
        isWaiting.Value = false;
    }
}
