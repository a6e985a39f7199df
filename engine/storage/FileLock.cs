namespace Zephra.Engine;

/// <summary>A lock file that lets only one program at a time use a folder.</summary>
public static class FileLock
{
    /// <summary>
    /// Takes the lock. It's released when the returned stream is disposed, or when the program ends in any way. Returns null if another
    /// program has the lock. If there's no lock file and none can be created, as in a read-only folder, no lock is needed, and an empty
    /// stream is returned. The lock file is never deleted: a program that has just opened it would hold a lock on a deleted file, which
    /// nobody else finds.
    /// </summary>
    public static Stream? Take(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, 1);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return TakeOld(path);
        }
    }

    /// <summary>Takes a lock file that has become read-only. It can still be opened for reading, unless another program holds it.</summary>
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
