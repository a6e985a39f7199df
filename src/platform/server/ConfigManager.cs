using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>The addresses and time limits of the services: a section for each service, in each environment.</summary>
public static class ConfigManager
{
    public enum Environment { Staging, Production }

    const string Resource = "tarsk.configuration.json";

    sealed class Config
    {
        public string TargetEnv = "";
        public Dictionary<string, Dictionary<string, JObject>> configs = [];
    }

    static readonly Lazy<Config> config = new(() => Json.Compact.ReadResource(Resource, new Config()));

    /// <summary>The environment for which this build was made.</summary>
    public static Environment TargetEnvironment => config.Value.TargetEnv == "production" ? Environment.Production : Environment.Staging;

    /// <summary>Never raised: a build stays in its environment.</summary>
    public static event Action<Environment> OnChangeTargetEnvironment { add { } remove { } }

    /// <summary>Returns a service's section. Returns null and logs an error if there's none or if it can't be read.</summary>
    public static T? GetConfig<T>(string service) where T : class => GetConfig<T>(TargetEnvironment, service);

    public static T? GetConfig<T>(Environment environment, string service) where T : class
    {
        try
        {
            if (Section(environment, service)?.ToObject<T>() is { } section) return section;
            Debugger.Error($"{Resource}: {environment} has no {service}");
        }
        catch (Exception e)
        {
            Debugger.Error($"{Resource}: {service} is no {typeof(T).Name}", e);
        }
        return null;
    }

    static JObject? Section(Environment environment, string service) =>
        config.Value.configs.GetValueOrDefault($"{environment}".ToLowerInvariant())?.GetValueOrDefault(service);

    /// <summary>Returns one value of a service's section, or the default if it's missing or can't be read.</summary>
    public static T Get<T>(string service, string key, T defaultValue) => Get(TargetEnvironment, service, key, defaultValue);

    public static T Get<T>(Environment environment, string service, string key, T defaultValue)
    {
        try
        {
            return Section(environment, service)?[key] is { } value ? value.ToObject<T>() ?? defaultValue : defaultValue;
        }
        catch (Exception e)
        {
            Debugger.Error($"{Resource}: {service}.{key} is no {typeof(T).Name}", e);
            return defaultValue;
        }
    }
}
