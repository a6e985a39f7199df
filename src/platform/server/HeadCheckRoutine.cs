namespace Zephra;

/// <summary>Checks whether a service answers, whatever it says. A service on this computer needs no network.</summary>
public sealed class HeadCheckRoutine(string url, byte maxTryCount, float tryInterval, float reachableInterval, Action<bool> callback)
    : CheckRoutine(maxTryCount, tryInterval, reachableInterval, callback)
{
    protected override async Task<bool> Check(CancellationToken cancel)
    {
        if (await Server.Address(url) is not { } address) return true;
        return !(await WebRequestHelper.Head(address, WebRequestHelper.DefaultTimeoutSeconds, cancel)).Error.isNetworkError;
    }

    protected override async Task<bool> NeedsNetwork() =>
        Uri.TryCreate(await Server.Address(url), UriKind.Absolute, out var address) && !address.IsLoopback;
}
