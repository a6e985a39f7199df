/*
 * Checks that Folders.Real gives one name for a folder, however it is reached: with a slash at the
 * end, through "..", or through a link that leads over another link.
 */
namespace Zephra.Engine.Tests;

public sealed class FoldersTests
{
    [Fact]
    public void A_folder_has_one_real_name()
    {
        // The temporary folder may itself lie behind a link, so its real name is the base for
        // comparing.
        string home = Folders.Real(Directory.CreateTempSubdirectory("zephra").FullName), own = Path.Combine(home, "players", "ann");
        Directory.CreateDirectory(own);
        string link = Path.Combine(home, "link"), far = Path.Combine(home, "far");
        Directory.CreateSymbolicLink(link, "players");
        Directory.CreateSymbolicLink(far, Path.Combine(link, "ann"));
        string[] names = [own, $"{own}/", Path.Combine(own, "..", "ann"), Path.Combine(link, "ann"), far, $"{far}/"];
        Assert.All(names, name => Assert.Equal(own, Folders.Real(name)));
        Assert.Equal(Path.Combine(own, "new"), Folders.Real(Path.Combine(far, "new"))); // a folder that doesn't exist yet
        Directory.Delete(home, recursive: true);
    }
}
