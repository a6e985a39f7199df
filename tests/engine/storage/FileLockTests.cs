using System.Diagnostics;

namespace Zephra.Engine.Tests;

public sealed class FileLockTests
{
    readonly string file = Path.Combine(Folders.Data, Path.GetRandomFileName(), "running");

    [Fact]
    public void One_at_a_time_has_the_folder()
    {
        using (var first = FileLock.Take(file))
        {
            Assert.NotNull(first);
            Assert.Null(FileLock.Take(file));
        }
        // The file must stay. Otherwise a program that opens it right now would lock a deleted file, which no other program finds.
        Assert.True(File.Exists(file));
        using var next = FileLock.Take(file);
        Assert.NotNull(next);
    }

    /// <summary>A killed program leaves its lock file behind.</summary>
    [Fact]
    public void An_old_file_that_cannot_be_written_is_nobodys()
    {
        if (!OperatingSystem.IsLinux()) return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.Copy("/bin/sleep", file);
        using var busy = Process.Start(file, "60"); // nobody can write to the file of a running program, not even root
        try
        {
            Assert.ThrowsAny<IOException>(() => File.OpenWrite(file));
            using var taken = FileLock.Take(file);
            Assert.NotNull(taken);
            Assert.Null(FileLock.Take(file));
        }
        finally
        {
            busy.Kill();
        }
    }
}
