namespace Zephra;

/// The JSON that back ends and synced records are written in.
public static class SimpleJsonConverter
{
    public static string Serialize(object? o) => Json.Compact.Write(o);

    /// Fails where the text isn't a T.
    public static T? Deserialize<T>(string jsonString) => Json.Compact.Read<T>(jsonString);
}
