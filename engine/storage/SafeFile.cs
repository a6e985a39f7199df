using System.Runtime.InteropServices;
using System.Text;

namespace Zephra.Engine;

/// <summary>
/// Replaces a file in one step: whoever reads it, even after a crash or a power cut, finds either the old content or the new one, never a
/// part.
/// </summary>
public static class SafeFile
{
    static readonly Lock turn = new();

    /// <summary>
    /// The longest time for which a locked file is tried again. On Windows, virus scanners and backup programs lock files while they read
    /// them.
    /// </summary>
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(3);

    static readonly TimeSpan retryInterval = TimeSpan.FromMilliseconds(20);

    public static byte[] Read(string path)
    {
        byte[] content = [];
        WithRetries(() => content = File.ReadAllBytes(path));
        return content;
    }

    public static void Write(string path, string text, string? previous = null) => Write(path, Encoding.UTF8.GetBytes(text), previous);

    /// <summary>
    /// Writes the content, and returns when it's on the disk. The previous content is kept under the path `previous`, if that is given.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> content, string? previous = null)
    {
        string folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        string fresh = path + ".new";
        lock (turn)
        {
            Directory.CreateDirectory(folder);
            try
            {
                using (var file = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
                {
                    file.Write(content);
                    file.Flush(flushToDisk: true);
                }
                WithRetries(() =>
                {
                    if (previous != null && File.Exists(path)) File.Replace(fresh, path, previous);
                    else File.Move(fresh, path, overwrite: true);
                });
            }
            catch
            {
                // On a full disk the incomplete file would only take up space.
                File.Delete(fresh);
                throw;
            }
            SyncFolder(folder);
        }
    }

    static void WithRetries(Action use)
    {
        for (long start = Environment.TickCount64; ; Thread.Sleep(retryInterval))
            try
            {
                use();
                return;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException
                && Environment.TickCount64 - start < timeout.TotalMilliseconds)
            {
            }
    }

    /// <summary>
    /// Flushes a folder to the disk: otherwise a file that was renamed in it may not survive a power cut. Windows does that by itself.
    /// </summary>
    static void SyncFolder(string path)
    {
        if (OperatingSystem.IsWindows()) return;
        int folder = open(path, 0);
        if (folder < 0) return;
        _ = fsync(folder);
        _ = close(folder);
    }

    [DllImport("libc")] static extern int open(string path, int flags);
    [DllImport("libc")] static extern int fsync(int file);
    [DllImport("libc")] static extern int close(int file);
}
