using Newtonsoft.Json;

namespace QarthModule.TeamRef;

/// <summary>Of a number that is too large only the low 32 bits count: one of them would hide all that stands beside it.</summary>
sealed class LowBits : JsonConverter<int>
{
    public override int ReadJson(JsonReader reader, Type type, int known, bool isKnown, JsonSerializer serializer) =>
        unchecked((int)serializer.Deserialize<long>(reader));

    public override void WriteJson(JsonWriter writer, int value, JsonSerializer serializer) => writer.WriteValue(value);
}
