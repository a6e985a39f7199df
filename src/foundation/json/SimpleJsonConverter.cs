namespace Zephra;

/// <summary>JSON for modules that don't need a particular serializer.</summary>
public static class SimpleJsonConverter
{
    /// <summary>The serializer. Everybody who exchanges JSON has to use the same format.</summary>
    public static ISimpleJsonSerializer Serializer { get; set; } = new PackageSimpleJsonSerializer();

    public static string Serialize(object? o) => Serializer.Serialize(o);
    public static T? Deserialize<T>(string jsonString) => Serializer.Deserialize<T>(jsonString);
}
