namespace Zephra;

/// <summary>The store for the player's records. Tests and tools can replace it.</summary>
public static class JsonFileSystem
{
    static IJsonFileSystem fsInterface = new ResourceFileSystem();

    /// <summary>Always true: the usual store is used until another one is set.</summary>
    public static bool HasVaileFileSystem => true;

    public static void SetFileSystem(IJsonFileSystem store) => fsInterface = store;

    public static string Read(string path) => fsInterface.Read(path);
    public static void Write(string path, string text) => fsInterface.Write(path, text);
    public static string LoadContext(string key) => fsInterface.LoadContext(key);
    public static void SaveContext(string key, string text) => fsInterface.SaveContext(key, text);
}
