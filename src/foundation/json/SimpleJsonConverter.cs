namespace Zephra;

/// <summary>The JSON that back ends and synced records are written in.</summary>
public static class SimpleJsonConverter
{
    /// <summary>How it's written; all ends have to agree on it.</summary>
    public static Json Serializer { get; set; } = Json.Compact;

    public static string Serialize(object? o) => Serializer.Write(o);

    /// <summary>Fails where the text isn't a T.</summary>
    public static T? Deserialize<T>(string jsonString) => Serializer.Read<T>(jsonString);
}
