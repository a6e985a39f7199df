using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// Reads the children of a database node to which several players write. A child that can't be read is left out: otherwise one damaged
/// child would hide all others.
/// </summary>
sealed class Rows<T> : JsonConverter<IReadOnlyDictionary<string, T>> where T : class
{
    public static Dictionary<string, T> Read(JToken? rows)
    {
        Dictionary<string, T> read = [];
        foreach (var (key, row) in rows as JObject ?? [])
            if (Json.Compact.TryRead(Json.Compact.Write(row), out T? value, out _)) read[key] = value;
        return read;
    }

    public override IReadOnlyDictionary<string, T> ReadJson(JsonReader reader, Type type, IReadOnlyDictionary<string, T>? known,
        bool isKnown, JsonSerializer serializer) => Read(JToken.Load(reader));

    public override void WriteJson(JsonWriter writer, IReadOnlyDictionary<string, T>? rows, JsonSerializer serializer) =>
        serializer.Serialize(writer, rows);
}
