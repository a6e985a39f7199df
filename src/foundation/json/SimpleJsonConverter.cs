namespace Zephra;

/// <summary>JSON for modules that don't care who writes it.</summary>
public static class SimpleJsonConverter
{
    /// <summary>Who writes it; all ends have to agree on the form.</summary>
    public static ISimpleJsonSerializer Serializer { get; set; } = new PackageSimpleJsonSerializer();

    public static string Serialize(object? o) => Serializer.Serialize(o);
    public static T? Deserialize<T>(string jsonString) => Serializer.Deserialize<T>(jsonString);
}
