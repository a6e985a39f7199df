using Newtonsoft.Json.Linq;

namespace Zephra;

/// Where the services are and how long to wait for them: a section for each, for the environment that this build belongs to.
public static class ConfigManager
{
    const string Resource = "tarsk.configuration.json";

    sealed class Config
    {
        public string TargetEnv = "";
        public Dictionary<string, Dictionary<string, JObject>> configs = [];
    }

    static readonly Lazy<Dictionary<string, JObject>> sections = new(static () =>
    {
        if (!Json.Compact.TryRead(Resources.Text(Resource), out Config? config, out string error)) Debugger.Error($"{Resource}: {error}");
        else if (config.configs.TryGetValue(config.TargetEnv, out var found)) return found;
        else Debugger.Error($"{Resource} has nothing for \"{config.TargetEnv}\"");
        return [];
    });

    /// One value of a service's section.
    public static T Get<T>(string service, string key, T defaultValue)
    {
        try
        {
            return sections.Value.TryGetValue(service, out var section) && section[key] is { } value ? value.ToObject<T>() ?? defaultValue : defaultValue;
        }
        catch (Exception e)
        {
            Debugger.Error($"{Resource}: {service}.{key} is no {typeof(T).Name}: {e.Message}");
            return defaultValue;
        }
    }
}
