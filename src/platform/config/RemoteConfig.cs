namespace Zephra;

/// <summary>
/// The remote config: values that the studio can change without a new version of the game. They're fetched at the first call and cached. If
/// the service doesn't answer, the next call tries again.
/// </summary>
public static class RemoteConfig
{
    sealed record Fetch(string appId) : JsonCall<Fetched>("remoteconfig", ":fetch");

    sealed record Fetched(Dictionary<string, string>? entries);

    static readonly PerPlayer<Task<Answer<Fetched>>> fetched = new(Ask);

    static Task<Answer<Fetched>> Ask() => Server.Ask(new Fetch(PlatformContext.ConfigurationTable.bundle));

    /// <summary>Returns an empty text if there's no such value, and null if the service doesn't answer.</summary>
    public static async Task<string?> Get(string key)
    {
        if (fetched.Value is { IsCompletedSuccessfully: true, Result.IsGood: false }) fetched.Value = Ask();
        return await fetched.Value is { IsGood: true, Value.entries: var entries } ? entries?.GetValueOrDefault(key) ?? "" : null;
    }
}
