namespace Zephra;

/// <summary>
/// What proves who the player is to the present services, in files that only he can read. Each has a copy: without it he would be nobody.
/// </summary>
public static class Credentials
{
    static string Folder => Path.Combine(Folders.Data, "credentials");

    static string FileOf(string name) => Path.Combine(Folder, Server.AtHome(name));

    static string CopyOf(string file) => $"{file}.copy";
    static string OldOf(string file) => $"{file}.old";

    /// <summary>Null where there is none. A file that can't be read now is no missing one: that fails.</summary>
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
        foreach (string place in (string[])[CopyOf(file), file])
            if (value == null) File.Delete(place);
            else SafeFile.Write(place, Json.Compact.Write(value));
    }

    /// <summary>
    /// Replaces credentials that the services refuse. The old ones are kept in a file beside them: support may need them to help the
    /// player.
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
