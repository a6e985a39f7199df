namespace Zephra;

/// <summary>Loads the counters' settings from the remote config. If that can't be reached, the last known settings stay.</summary>
public sealed class FirebaseActionEventConfigHelper : ActionEventConfigHelper
{
    const string Key = "ActionEventConfigDataSet";

    static readonly Kept<string> last = new(Key, "") { StaysHere = true };

    public override void Init() => Fetch().Forget();

    async Task Fetch()
    {
        if (await RemoteConfig.Get(Key) is { } fetched) last.Value = fetched;
        Complete(last.Value == "" ? [] : Read(last.Value));
    }

    /// <summary>Reads a text such as [{"key": "AEO_LEVEL_CV30", "cv30BoundaryValue": 5}].</summary>
    internal static ActionEventConfig[] Read(string json)
    {
        if (Json.Compact.TryRead(json, out ActionEventConfig[]? configs, out string error)) return configs;
        Debugger.Warning($"{Key}: {error}");
        return [];
    }
}
