namespace Zephra.Backends;

/// <summary>
/// Tells games which version is the newest, and on which web page players get it.
/// <code>POST /releases/publish  {"versionCode": 1004000, "page": "https://..."}</code>
/// </summary>
sealed class Releases : Service
{
    sealed record Release(int versionCode, string page)
    {
        public Release() : this(0, "") { }
    }

    const string Newest = "newest";

    readonly Shelf<Release> releases;

    public Releases(Backend backend) : base(backend, "releases")
    {
        releases = new(backend.Store, "release");
        On<object>("/latest", _ => releases.Find(Newest) ?? new());
        OnDeveloperCommand<Release>("/publish", release =>
        {
            if (!Uri.TryCreate(release.page, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
                throw new Refusal("invalid page");
            releases.Put(Newest, release);
        });
    }
}
