namespace Zephra;

/// <summary>Converts objects to JSON and back with the serializer that all modules share.</summary>
public static class SimpleJsonConverter
{
    /// <summary>The shared serializer. Modules that exchange JSON have to use the same one.</summary>
    public static ISimpleJsonSerializer Serializer { get; set; } = new PackageSimpleJsonSerializer();

    public static string Serialize(object? o) => Serializer.Serialize(o);
    public static T? Deserialize<T>(string jsonString) => Serializer.Deserialize<T>(jsonString);
}
