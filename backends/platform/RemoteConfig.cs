namespace Zephra.Backends;

/// <summary>
/// Remote config: settings that the studio can change without a new version of the game. The requests and answers are those of Firebase
/// Remote Config, so that the game can use that service instead.
/// <code>
/// POST /remoteconfig/set
/// {"key": "version_suggestions", "value": "[{\"semanticVersion\": \"1.4.0\", \"versionCode\": 1004000, \"updatePriority\": 3}]"}
/// </code>
/// </summary>
sealed class RemoteConfig : Service
{
    sealed record Entry(string key, string value)
    {
        public Entry() : this("", "") { }
    }

    readonly Shelf<Entry> entries;

    public RemoteConfig(Backend backend) : base(backend, "remoteconfig")
    {
        entries = new(backend.Store, "remoteconfig");
        On<object>("/v1/projects/zephra/namespaces/firebase:fetch",
            _ => new { state = "UPDATE", entries = entries.All.ToDictionary(entry => entry.Key, entry => entry.Value.value) });
        OnDeveloperCommand<Entry>("/set", entry => entries.Put(entry.key, entry));
    }
}
