using System.Collections.Concurrent;
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>Settings that are shipped with the game.</summary>
public static class Configuration
{
    static readonly ConcurrentDictionary<string, JToken> values =
        new(Json.Compact.ReadResource<Dictionary<string, JToken>>("qarthmodule.configuration.json", []));

    /// <summary>
    /// Returns a setting. If the key is missing, the first caller's default is stored and counts for all later callers. If the value has
    /// another type, the default is returned.
    /// </summary>
    public static T Get<T>(string key, T defaultValue) where T : notnull
    {
        try
        {
            return values.GetOrAdd(key, (_, first) => JToken.FromObject(first), defaultValue).ToObject<T>() ?? defaultValue;
        }
        catch (Exception e)
        {
            Debugger.Error($"Configuration: \"{key}\" is no {typeof(T).Name}", e);
            return defaultValue;
        }
    }

    /// <summary>Returns the same as Get, for callers that await it.</summary>
    public static Task<T> GetAsync<T>(string key, T defaultValue) where T : notnull => Task.FromResult(Get(key, defaultValue));

    /// <summary>Replaces a value until the program ends.</summary>
    public static void Set<T>(string key, T value) where T : notnull => values[key] = JToken.FromObject(value);
}
