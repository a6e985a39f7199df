namespace Zephra.Engine;

/// <summary>A lock file that lets only one program at a time use a folder.</summary>
public static class FileLock
{
    /// <summary>
    /// Takes the lock, and holds it until it's disposed or the program ends in any way. Returns null if another program has it. In a folder
    /// that can't be written no lock is needed, unless a lock file is there already. The file isn't deleted afterwards: a program that has
    /// just opened it would hold a lock on a deleted file, which nobody else finds.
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
