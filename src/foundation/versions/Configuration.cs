using System.Collections.Concurrent;
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>Switches and numbers that a build of the game comes with.</summary>
public static class Configuration
{
    static readonly ConcurrentDictionary<string, JToken> values =
        new(Json.Compact.ReadResource<Dictionary<string, JToken>>("qarthmodule.configuration.json", []));

    /// <summary>
    /// Where the key is missing, the first default that a caller names counts for all. It's the answer, too, where the key holds something
    /// else.
    /// </summary>
    public static T Get<T>(string key, T defaultValue) where T : notnull
    {
        try
        {
            return values.GetOrAdd(key, static (_, first) => JToken.FromObject(first), defaultValue).ToObject<T>() ?? defaultValue;
        }
        catch (Exception e)
        {
            Debugger.Error($"Configuration: \"{key}\" is no {typeof(T).Name}: {e.Message}");
            return defaultValue;
        }
    }

    /// <summary>The same for whoever awaits it.</summary>
    public static Task<T> GetAsync<T>(string key, T defaultValue) where T : notnull => Task.FromResult(Get(key, defaultValue));

    /// <summary>Until the program ends.</summary>
    public static void Set<T>(string key, T value) where T : notnull => values[key] = JToken.FromObject(value);
}
