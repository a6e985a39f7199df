namespace Zephra;

/// <summary>
/// Where the records of the player's progress are kept, each as text under its key, and from where developers' files come.
/// </summary>
public interface IJsonFileSystem
{
    string Read(string path);
    void Write(string path, string text);
    string LoadContext(string key);
    void SaveContext(string key, string text);
}
