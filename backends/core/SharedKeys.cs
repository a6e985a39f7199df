using Newtonsoft.Json.Linq;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>The encryption keys that the game and its services share. They come from the game's own configuration.</summary>
static class SharedKeys
{
    static readonly JObject configuration = Json.Compact.ReadResource<JObject>("qarthmodule.configuration.json", []);

    public static TextCipher Cipher(string name) => new((string?)configuration[name] ?? "");
}
