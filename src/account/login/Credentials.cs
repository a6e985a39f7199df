namespace Zephra;

/// <summary>
/// The player's passwords for the services, in files that only the player can read. Each file has a copy: a player without the passwords
/// loses the account.
/// </summary>
public static class Credentials
{
    static string Folder => Path.Combine(Folders.Data, "credentials");

    static string FileOf(string name) => Path.Combine(Folder, Server.AtHome(name));

    static string CopyOf(string file) => $"{file}.copy";
    static string OldOf(string file) => $"{file}.old";

    /// <summary>
    /// Returns null if there are no credentials. Throws if the file can't be read now, as that doesn't mean that there are none.
    /// </summary>
    public static T? Read<T>(string name) where T : class
    {
        string file = FileOf(name);
        if (ReadFile<T>(file) is { } value) return value;
        if (ReadFile<T>(CopyOf(file)) is not { } copy) return null;
        Guard.Try(() => Write(name, copy));
        return copy;
    }

    static T? ReadFile<T>(string file) where T : class
    {
        if (!File.Exists(file)) return null;
        if (Json.Compact.TryRead(File.ReadAllText(file), out T? value, out string fault)) return value;
        Debugger.Error($"{file} is damaged: {fault}");
        Guard.Try(() => File.Move(file, OldOf(file), overwrite: true));
        return null;
    }

    public static void Write(string name, object? value)
    {
        string file = FileOf(name);
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(Folder);
        else Directory.CreateDirectory(Folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        foreach (string path in (string[])[CopyOf(file), file])
            if (value == null) File.Delete(path);
            else SafeFile.Write(path, Json.Compact.Write(value));
    }

    /// <summary>
    /// Replaces credentials that the services have refused. The old ones are kept in a file beside them: the studio's support may need them
    /// to help the player.
    /// </summary>
    public static void Replace(string name, object value)
    {
        string file = FileOf(name);
        if (File.Exists(file)) File.Move(file, OldOf(file), overwrite: true);
        Write(name, value);
    }

    public static void DeleteAll()
    {
        if (Directory.Exists(Folder)) Directory.Delete(Folder, recursive: true);
    }
}
