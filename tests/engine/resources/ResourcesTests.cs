/*
 * Checks reading and listing of resources by name, against a small tree of files in a temporary
 * folder. The constructor points the static Resources.Root at that tree and Dispose puts the usual
 * root back, so the tests depend on this pair running around each of them. One file lies beside
 * the root, to show that names cannot lead out of it.
 */
namespace Zephra.Engine.Tests;

public sealed class ResourcesTests : IDisposable
{
    /// <summary>
    /// Initializers run before the constructor's body, so this holds the root from before it is
    /// replaced.
    /// </summary>
    readonly string usual = Resources.Root;
    readonly string house = Directory.CreateTempSubdirectory("zephra").FullName;

    public ResourcesTests()
    {
        Resources.Root = Path.Combine(house, "resources");
        File.WriteAllText(Path.Combine(house, "secret.txt"), "not for the game");
        foreach (string name in new[] { "words/b.txt", "words/Z.txt", "words/a/z.txt", "words/c.txt", "wordsmith.txt" })
        {
            string path = Path.Combine(Resources.Root, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, $"{name} für dich");
        }
    }

    public void Dispose()
    {
        Resources.Root = usual;
        Directory.Delete(house, recursive: true);
    }

    [Fact]
    public async Task What_is_there_is_read_by_its_name()
    {
        Assert.True(Resources.Has("words/b.txt"));
        Assert.Equal("words/b.txt für dich", Resources.Text("words/b.txt"));
        Assert.Equal("words/b.txt für dich", await Resources.TextAsync("words/b.txt"));
        Assert.Equal(Resources.Bytes("words/b.txt"), await Resources.BytesAsync("words/b.txt"));
    }

    [Fact]
    public void What_the_build_makes_is_read_like_the_rest()
    {
        // This folder lies next to the root and not in it, yet its files are found by their bare
        // names.
        Directory.CreateDirectory(Path.Combine(house, "artifacts/made"));
        File.WriteAllText(Path.Combine(house, "artifacts/made/packed.bin"), "packed");
        Assert.Equal("packed", Resources.Text("packed.bin"));
    }

    /// <summary>
    /// The names stand for a missing file, a missing folder, a folder, an empty name, an illegal
    /// character and three ways out of the root. They must give null and not an exception.
    /// </summary>
    [Theory]
    [InlineData("words/none.txt")]
    [InlineData("nowhere/b.txt")]
    [InlineData("words")]
    [InlineData("")]
    [InlineData("words/\0")]
    [InlineData("../secret.txt")]
    [InlineData("words/../../secret.txt")]
    [InlineData("/etc/passwd")]
    public async Task What_is_missing_or_outside_is_null(string name)
    {
        Assert.False(Resources.Has(name));
        Assert.Null(Resources.Text(name));
        Assert.Null(await Resources.BytesAsync(name));
    }

    [Fact]
    public void A_folder_is_listed_in_one_order_everywhere()
    {
        // The order is by character code: "Z" comes before "a", and "a/z.txt" before "b.txt". The
        // file wordsmith.txt shares the first letters but is not in the folder.
        Assert.Equal(["words/Z.txt", "words/a/z.txt", "words/b.txt", "words/c.txt"], Resources.In("words"));
        Assert.Empty(Resources.In("nowhere"));
        Assert.Empty(Resources.In(".."));
    }
}
