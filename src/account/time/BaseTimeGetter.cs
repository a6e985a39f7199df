namespace Zephra;

/// <summary>Asks a service what time it is.</summary>
public abstract class BaseTimeGetter : IDisposable
{
    /// <summary>In milliseconds since 1970: the year 3000. Times around the end of the calendar can't be reckoned with.</summary>
    const long LatestTime = 32_503_680_000_000;
    const double HighestSpeed = 1_000_000;

    readonly CancellationTokenSource cancelTokenSrc = new();

    /// <summary>How fast that time goes: developers may turn it.</summary>
    public double Speed { get; private set; } = 1;

    /// <summary>In UTC, and by how many seconds developers look ahead.</summary>
    public abstract Task<(bool IsSuccess, DateTime Time, double JumpSec)> GetTime();

    /// <summary>It has no answer any more, also for those who wait for one.</summary>
    public void Dispose() => cancelTokenSrc.Cancel();

    /// <summary>Null where nobody answers.</summary>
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

    /// <summary>In milliseconds. No success where that makes no sense.</summary>
    private protected (bool, DateTime, double) Told(long now, long diff = 0, double speed = 1)
    {
        if (now is < 0 or >= LatestTime || diff is <= -LatestTime or >= LatestTime || speed is not (>= 0 and <= HighestSpeed))
            return default;
        Speed = speed;
        return (true, now.ToDateTime(), diff / 1000.0);
    }
}
