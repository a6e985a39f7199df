namespace Zephra;

/// What proves who the player is, in files that only he can read.
static class Credentials
{
    static string FileOf(string name) => Path.Combine(Folders.Data, "credentials", name);

    /// Null where there is none. A file that can't be read now is no missing one: that fails.
    public static T? Read<T>(string name) where T : class =>
        File.Exists(FileOf(name)) && Json.Compact.TryRead(File.ReadAllText(FileOf(name)), out T? value, out _) ? value : null;

    public static void Write(string name, object? value)
    {
        string file = FileOf(name), folder = Path.GetDirectoryName(file)!;
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        if (value == null) File.Delete(file);
        else SafeFile.Write(file, Json.Compact.Write(value));
    }
}
