namespace Zephra.Engine;

/// Lets one program at a time have a folder.
public static class FileLock
{
    /// Held until it's disposed, or its program ends in whatever way. Null: somebody else has it. Where nothing can be written there's
    /// nothing to keep for oneself, unless somebody was allowed to write before.
    public static Stream? Take(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return TakeOld(path);
        }
    }

    /// What can't be written may still be read, but not while it's held.
    static Stream? TakeOld(string path)
    {
        try
        {
            return new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None, 1);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException or UnauthorizedAccessException)
        {
            return Stream.Null;
        }
        catch (IOException)
        {
            return null;
        }
    }
}
