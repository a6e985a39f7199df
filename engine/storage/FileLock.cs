namespace Zephra.Engine;

/// <summary>Lets one program at a time have a folder.</summary>
public static class FileLock
{
    /// <summary>
    /// The lock, held until it's disposed or its program ends in whatever way. Null: another program has it. Where nothing can be written
    /// no lock is needed, unless a program could write there before. The file stays when the lock goes: a program that has just opened it
    /// would else hold one that no other finds.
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

    /// <summary>A lock file that can't be written any more can still be read, but not while another program holds it.</summary>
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
