namespace Zephra;

/// <summary>The store of the player's records, each of them as JSON under its key. Developers' files are read from it, too.</summary>
public interface IJsonFileSystem
{
    string Read(string path);
    void Write(string path, string text);
    string LoadContext(string key);
    void SaveContext(string key, string text);
}
