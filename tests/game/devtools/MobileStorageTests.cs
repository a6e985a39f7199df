namespace Zephra.Game.Tests;

public class MobileStorageTests
{
    [Fact]
    public void ATreeIsCopiedAndReplacesWhatWasThere()
    {
        string source = Directory.CreateTempSubdirectory("zephra-copy-").FullName, copy = Path.Join(source, "..", $"{Guid.NewGuid():N}");
        try
        {
            Directory.CreateDirectory(Path.Join(source, "sub"));
            for (int run = 0; run < 2; run++)
            {
                foreach (string file in (string[])["a.txt", "c.TXT", "d.json", "sub/b.txt"])
                    File.WriteAllText(Path.Join(source, file), $"{run}");
                MobileStorage.CopyFolder(source, copy, ".txt");
            }
            Assert.Equal(["a.txt", "sub/b.txt"], Directory.GetFiles(copy, "*", SearchOption.AllDirectories)
                .Select(file => Path.GetRelativePath(copy, file).Replace('\\', '/')).Order());
            Assert.Equal("1", File.ReadAllText(Path.Join(copy, "sub", "b.txt")));
        }
        finally
        {
            Directory.Delete(source, recursive: true);
            if (Directory.Exists(copy)) Directory.Delete(copy, recursive: true);
        }
    }
}
