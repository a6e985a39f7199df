namespace Zephra;

/// <summary>Asks a service for the current time.</summary>
public abstract class BaseTimeGetter : IDisposable
{
    /// <summary>
    /// The latest time that a service may tell, the year 3000, in milliseconds since 1970. Calculations with later times could exceed the
    /// range of DateTime.
    /// </summary>
    const long LatestTime = 32_503_680_000_000;
    const double MaxSpeed = 1_000_000;

    readonly CancellationTokenSource cancelTokenSrc = new();

    /// <summary>The factor by which the time runs faster. Developers can change it.</summary>
    public double Speed { get; private set; } = 1;

    /// <summary>Returns the time in UTC, and the number of seconds by which it's moved ahead for developers.</summary>
    public abstract Task<(bool IsSuccess, DateTime Time, double JumpSec)> GetTime();

    /// <summary>Cancels the request that is under way.</summary>
    public void Dispose() => cancelTokenSrc.Cancel();

    /// <summary>Returns the text at an address, or null if there's no answer.</summary>
    private protected async Task<string?> Ask(string url)
    {
        if (await Server.Address(url) is not { } address) return null;
        try
        {
            var (error, text) = await WebRequestHelper.Get(address, ConfigManager.Get("time", "timeOutSec", 5f), cancelTokenSrc.Token);
            if (error.isNetworkError) GlobalNetworkChecker.Doubt();
            return error.IsError ? null : text;
        }
        catch (OperationCanceledException) when (cancelTokenSrc.IsCancellationRequested)
        {
            return null;
        }
    }

    /// <summary>
    /// Makes the result from the service's answer, whose times are in milliseconds. Values that make no sense count as a failure.
    /// </summary>
    private protected (bool, DateTime, double) Told(long now, long diff = 0, double speed = 1)
    {
        if (now is < 0 or >= LatestTime || diff is <= -LatestTime or >= LatestTime || speed is not (>= 0 and <= MaxSpeed))
            return default;
        Speed = speed;
        return (true, now.ToDateTime(), diff / 1000.0);
    }
}
