namespace Zephra;

public interface IStoreVersionGetter
{
    Task<QarthVersion> Get(CancellationToken cancel);
}

/// <summary>Returns the version that is running.</summary>
public sealed class LocalVersionGetter : IStoreVersionGetter
{
    public Task<QarthVersion> Get(CancellationToken cancel) =>
        Task.FromResult(new QarthVersion(App.Version, NativeInterface.GetBundleVersionCode()));
}

/// <summary>
/// Returns the newest version that the studio has published. If the service doesn't answer, returns the running version. Also sets
/// <see cref="StoreUpdateChecker.StorePage"/>.
/// </summary>
public sealed class ReleaseVersionGetter : IStoreVersionGetter
{
    sealed record AskLatest() : JsonCall<Release>("releases", "/latest");

    sealed record Release(int versionCode, string? page);

    public async Task<QarthVersion> Get(CancellationToken cancel)
    {
        if (await Server.Ask(new AskLatest()) is not { IsGood: true, Value: var release })
            return await new LocalVersionGetter().Get(cancel);
        // The address comes from outside, so nothing but web pages is opened.
        if (Uri.TryCreate(release.page, UriKind.Absolute, out var page) && page.Scheme is "http" or "https")
            StoreUpdateChecker.StorePage = page;
        return new(release.versionCode);
    }
}
