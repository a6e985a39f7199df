namespace Zephra;

/// <summary>The JSON format of requests to the services and of synced records.</summary>
public sealed class PackageSimpleJsonSerializer : ISimpleJsonSerializer
{
    public string Serialize(object? o) => Json.Compact.Write(o);
    public T? Deserialize<T>(string jsonString) => Json.Compact.Read<T>(jsonString);
}
