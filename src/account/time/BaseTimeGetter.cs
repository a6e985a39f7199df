namespace Zephra;

/// <summary>Asks a service what time it is.</summary>
public abstract class BaseTimeGetter : IDisposable
{
    /// <summary>In milliseconds since 1970: the year 3000. Times around the end of the calendar can't be reckoned with.</summary>
    const long LatestTime = 32_503_680_000_000;
    const double HighestSpeed = 1_000_000;

    CancellationTokenSource cancelTokenSrc = new();

    /// <summary>How fast that time goes: developers may turn it.</summary>
    public double Speed { get; private set; } = 1;

    /// <summary>In UTC, and by how many seconds developers look ahead.</summary>
    public abstract Task<(bool IsSuccess, DateTime Time, double JumpSec)> GetTime();

    /// <summary>Nobody waits for its answer any more.</summary>
    public void Dispose() => cancelTokenSrc.Cancel();

    /// <summary>A new question takes the place of the last one. Null where nobody answers.</summary>
    private protected async Task<string?> Ask(string url)
    {
        Dispose();
        cancelTokenSrc = new();
        if (await Server.Address(url) is not { } address) return null;
        var (error, text) = await WebRequestHelper.Get(address, ConfigManager.Get("time", "timeOutSec", 5f), cancelTokenSrc.Token);
        if (error.isNetworkError) GlobalNetworkChecker.Doubt();
        return error.IsError ? null : text;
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
