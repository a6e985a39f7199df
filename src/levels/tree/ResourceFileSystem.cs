namespace Zephra;

/// <summary>The usual place: records are kept in the preferences, texts are those of the levels' folder.</summary>
public sealed class ResourceFileSystem : IJsonFileSystem
{
    public string Read(string path) => File.ReadAllText(Path.Join(BinaryHelper.GetRoot(), $"{path}.txt"));
    public void Write(string path, string text) => Debugger.Error($"ResourceFileSystem.Write is not implemented while writing {path}");
    public string LoadContext(string key) => Preferences.GetText(key);
    public void SaveContext(string key, string text) => Preferences.SetText(key, text);
}
