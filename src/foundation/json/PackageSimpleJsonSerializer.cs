namespace Zephra;

/// <summary>The JSON that back ends and synced records are written in.</summary>
public sealed class PackageSimpleJsonSerializer : ISimpleJsonSerializer
{
    public string Serialize(object? o) => Json.Compact.Write(o);
    public T? Deserialize<T>(string jsonString) => Json.Compact.Read<T>(jsonString);
}
