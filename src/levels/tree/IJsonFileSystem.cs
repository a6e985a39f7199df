namespace Zephra;

/// <summary>
/// Where the records of the player's progress are stored, each as JSON under its key, and where developers' files are read from.
/// </summary>
public interface IJsonFileSystem
{
    string Read(string path);
    void Write(string path, string text);
    string LoadContext(string key);
    void SaveContext(string key, string text);
}
