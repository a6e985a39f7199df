namespace Zephra;

/// <summary>The usual store: records are in the preferences, texts in the levels' folder.</summary>
public sealed class ResourceFileSystem : IJsonFileSystem
{
    public string Read(string path) => File.ReadAllText(Path.Join(BinaryHelper.GetRoot(), $"{path}.txt"));
    public void Write(string path, string text) => Debugger.Error($"ResourceFileSystem.Write is not implemented while writing {path}");
    public string LoadContext(string key) => Preferences.GetText(key);
    public void SaveContext(string key, string text) => Preferences.SetText(key, text);
}
