using Newtonsoft.Json.Linq;

namespace Zephra;

/// Switches and numbers that a build of the game comes with.
public static class Configuration
{
    static readonly JObject values = JObject.Parse(Resources.Text("qarthmodule.configuration.json") ?? "{}");

    /// The default where the key is missing or holds something else.
    public static T Get<T>(string key, T defaultValue)
    {
        try
        {
            return values.TryGetValue(key, out var value) ? value.ToObject<T>() ?? defaultValue : defaultValue;
        }
        catch (Exception e)
        {
            Debugger.Error($"Configuration: \"{key}\" is no {typeof(T).Name}: {e.Message}");
            return defaultValue;
        }
    }
}
