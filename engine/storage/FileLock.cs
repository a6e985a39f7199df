namespace Zephra.Engine;

/// Lets one program at a time have a folder.
public static class FileLock
{
    /// The lock, held until it's disposed or its program ends in whatever way. Null: another program has it. Where nothing can be written
    /// no lock is needed, unless a program could write there before.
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

    /// A lock file that can't be written any more can still be read, but not while another program holds it.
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
