namespace Zephra;

/// <summary>Writes and reads JSON with a serializer that can be replaced.</summary>
public static class SimpleJsonConverter
{
    /// <summary>The serializer that all modules share, so that they can read each other's JSON.</summary>
    public static ISimpleJsonSerializer Serializer { get; set; } = new PackageSimpleJsonSerializer();

    public static string Serialize(object? o) => Serializer.Serialize(o);
    public static T? Deserialize<T>(string jsonString) => Serializer.Deserialize<T>(jsonString);
}
