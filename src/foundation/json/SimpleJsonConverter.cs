namespace Zephra;

/// The JSON that back ends and synced records are written in.
public static class SimpleJsonConverter
{
    /// How it's written; all ends have to agree on it.
    public static Json Serializer { get; set; } = Json.Compact;

    public static string Serialize(object? o) => Serializer.Write(o);

    /// Fails where the text isn't a T.
    public static T? Deserialize<T>(string jsonString) => Serializer.Read<T>(jsonString);
}
