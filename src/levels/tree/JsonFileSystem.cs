namespace Zephra;

/// <summary>Another store keeps the player's records elsewhere, say for a tool that plays without leaving a trace.</summary>
public static class JsonFileSystem
{
    static IJsonFileSystem fsInterface = new ResourceFileSystem();

    /// <summary>There always is one: the usual one until another is set.</summary>
    public static bool HasVaileFileSystem => true;

    public static void SetFileSystem(IJsonFileSystem store) => fsInterface = store;

    public static string Read(string path) => fsInterface.Read(path);
    public static void Write(string path, string text) => fsInterface.Write(path, text);
    public static string LoadContext(string key) => fsInterface.LoadContext(key);
    public static void SaveContext(string key, string text) => fsInterface.SaveContext(key, text);
}
