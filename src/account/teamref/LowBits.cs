using Newtonsoft.Json;

namespace QarthModule.TeamRef;

/// <summary>
/// Reads a number that may be too large: only its low 32 bits are used. Otherwise one such number would make the whole record unreadable.
/// </summary>
sealed class LowBits : JsonConverter<int>
{
    public override int ReadJson(JsonReader reader, Type type, int known, bool isKnown, JsonSerializer serializer) =>
        unchecked((int)serializer.Deserialize<long>(reader));

    public override void WriteJson(JsonWriter writer, int value, JsonSerializer serializer) => writer.WriteValue(value);
}
