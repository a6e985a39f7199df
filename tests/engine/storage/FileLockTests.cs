using System.Diagnostics;

namespace Zephra.Engine.Tests;

public class FileLockTests
{
    readonly string file = Path.Combine(Folders.Data, Path.GetRandomFileName(), "running");

    [Fact]
    public void OneAtATimeHasTheFolder()
    {
        using (var first = FileLock.Take(file))
        {
            Assert.NotNull(first);
            Assert.Null(FileLock.Take(file));
        }
        Assert.True(File.Exists(file)); // whoever opens it at this moment has the one that all others find
        using var next = FileLock.Take(file);
        Assert.NotNull(next);
    }

    /// <summary>A program that was killed leaves its file behind.</summary>
    [Fact]
    public void AnOldFileThatCannotBeWrittenIsNobodys()
    {
        if (!OperatingSystem.IsLinux()) return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.Copy("/bin/sleep", file);
        using var busy = Process.Start(file, "60"); // nobody may write to a running program, not even root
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
