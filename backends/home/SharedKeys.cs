using Newtonsoft.Json.Linq;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>The keys that the game and its services have in common are those of the game's own configuration.</summary>
static class SharedKeys
{
    static readonly JObject configuration = Json.Compact.ReadResource<JObject>("qarthmodule.configuration.json", []);

    public static TextCipher Cipher(string name) => new((string?)configuration[name] ?? "");
}
