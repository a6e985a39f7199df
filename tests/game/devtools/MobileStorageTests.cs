/*
 * Checks the file helpers for levels: paths made from a level's number and package, short paths
 * that begin at Folders.Data, and copying a tree by file extension. The tests work on real files.
 * The copy test uses temporary folders and deletes them even when it fails.
 */
namespace Zephra.Game.Tests;

public sealed class MobileStorageTests
{
    [Fact]
    public void A_level_is_written_found_moved_and_deleted()
    {
        Assert.Equal(Path.Combine(Folders.Data, "Data", "MASTER", "000_NORMAL", "000_NORMAL", "12.txt"), MobileStorage.MakeFilePath(12));
        string easter = MobileStorage.PACKAGES[1];
        MobileStorage.WriteText(12, "one");
        // The second text has to replace the first, not follow it.
        MobileStorage.WriteText(12, "another");
        MobileStorage.MoveFile(12, MobileStorage.MakeZeroPadded(7), dstPackage: easter);
        Assert.Equal("another", MobileStorage.ReadText("007", package: easter));
        Assert.False(MobileStorage.IsExistFile(12));
        MobileStorage.WriteTextToAbsPath("mine/3", "third");
        // With "mine" and an empty last argument, number 3 leads to the same file as the path
        // "mine/3".
        Assert.Equal("third", MobileStorage.ReadText(3, "mine", ""));
        MobileStorage.DeleteFile(3, "mine", "");
        Assert.False(MobileStorage.IsExistFile(3, "mine", ""));
    }

    [Fact]
    public void Short_paths_begin_at_the_programs_data()
    {
        MobileDirectory.CreateDirectory("a/b/c");
        using (var text = MobileFile.CreateText("a/b/c/d")) text.Write("e");
        MobileFile.Move("a/b/c/d", "a/d");
        // Reads with the full path, so the helpers can't merely agree with each other on a wrong
        // place.
        Assert.Equal("e", File.ReadAllText(Path.Combine(Folders.Data, "a", "d")));
        Assert.Equal((true, false, false), (MobileFile.Exists("a/d"), MobileDirectory.Exists("a/d"), MobileFile.Exists("a/b/c/d")));
    }

    [Fact]
    public void A_tree_is_copied_and_replaces_what_was_there()
    {
        string source = Directory.CreateTempSubdirectory("zephra-copy-").FullName, copy = Path.Combine(source, "..", $"{Guid.NewGuid():N}");
        try
        {
            Directory.CreateDirectory(Path.Combine(source, "sub"));
            // The second run meets the files of the first, so finding "1" in the copy proves that
            // they were overwritten.
            for (int run = 0; run < 2; run++)
            {
                foreach (string file in (string[])["a.txt", "c.TXT", "d.json", "sub/b.txt"])
                    File.WriteAllText(Path.Combine(source, file), $"{run}");
                MobileStorage.CopyFolder(source, copy, ".txt");
            }
            // The extension is compared with its case, so c.TXT is left out just like d.json.
            Assert.Equal(["a.txt", "sub/b.txt"], Directory.GetFiles(copy, "*", SearchOption.AllDirectories)
                .Select(file => Path.GetRelativePath(copy, file).Replace('\\', '/')).Order());
            Assert.Equal("1", File.ReadAllText(Path.Combine(copy, "sub", "b.txt")));
        }
        finally
        {
            Directory.Delete(source, recursive: true);
            if (Directory.Exists(copy)) Directory.Delete(copy, recursive: true);
        }
    }
}
