namespace Zephra;

/// <summary>Checks again and again whether something can be reached, and reports changes. Runs until it's stopped.</summary>
public abstract class CheckRoutine
{
    readonly byte maxTryCount;
    readonly float tryInterval, reachableInterval;
    readonly Action<bool> callback;
    readonly CancellationTokenSource stopped = new();
    bool? isReachable;
    double due;

    /// <summary>
    /// The target counts as unreachable when `maxTryCount` checks in a row have failed. The next check comes `tryInterval` seconds after a
    /// failed one, and `reachableInterval` seconds after a successful one.
    /// </summary>
    protected CheckRoutine(byte maxTryCount, float tryInterval, float reachableInterval, Action<bool> callback)
    {
        this.maxTryCount = maxTryCount;
        this.tryInterval = tryInterval;
        this.reachableInterval = reachableInterval;
        this.callback = callback;
        UpdateLoop().Forget();
    }

    protected abstract Task<bool> Check(CancellationToken cancel);

    /// <summary>Whether a missing network means that the target can't be reached.</summary>
    protected virtual Task<bool> NeedsNetwork() => Task.FromResult(true);

    /// <summary>Brings the next check forward to now, if the target counts as reachable. Called when a request has got no answer.</summary>
    public void Doubt()
    {
        if (isReachable == true) due = 0;
    }

    async Task UpdateLoop()
    {
        var cancel = stopped.Token;
        await After.Frame(cancel);
        for (int failures = 0;;)
        {
            bool needsNetwork = await NeedsNetwork();
            if (needsNetwork && !SystemNetwork.IsAvailable)
            {
                SetReachable(false);
                await After.Until(() => SystemNetwork.IsAvailable, cancel);
            }
            bool isReached = await Check(cancel);
            failures = isReached ? 0 : failures + 1;
            if (isReached || failures >= maxTryCount) SetReachable(isReached);
            due = Clock.SinceStart + (isReached ? reachableInterval : tryInterval);
            await After.Until(() => Clock.SinceStart >= due || needsNetwork && !SystemNetwork.IsAvailable, cancel);
        }
    }

    void SetReachable(bool now)
    {
        if (now == isReachable) return;
        isReachable = now;
        callback(now);
    }

    public void StopUpdateLoop()
    {
        stopped.Cancel();
        stopped.Dispose();
    }
}
