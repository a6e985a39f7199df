/*
 * Checks how a SoundClip reports its length, decodes, loops, gives up its memory and copes with
 * damaged data. Lengths are compared both with the table in the sounds' readme and with what
 * NVorbis counts in the same file. One test puts a cut file under a temporary resource root, which
 * Dispose replaces with the usual one after each test.
 */
using NVorbis;

namespace Zephra.Engine.Tests;

public sealed class SoundClipTests : IDisposable
{
    readonly string usual = Resources.Root;

    public void Dispose() => Resources.Root = usual;

    [Fact]
    public void Every_sound_is_as_long_as_the_readme_says()
    {
        // Splitting at the bars leaves an empty cell at either end. A row of three columns thus
        // gives five cells with the seconds in cells[3], while other rows have them in cells[4].
        // Headings drop out because they don't parse as numbers, and a name listed twice makes
        // ToDictionary throw.
        var seconds = Resources.Text("sound/README.md")!.Split('\n')
            .Select(line => line.Split('|', StringSplitOptions.TrimEntries))
            .Select(cells => (Name: cells.ElementAtOrDefault(1), Seconds: cells.Length == 5 ? cells[3] : cells.ElementAtOrDefault(4)))
            .Where(row => double.TryParse(row.Seconds, out _))
            .ToDictionary(row => row.Name!, row => double.Parse(row.Seconds!));
        string[] files = [.. Resources.In("sound").Where(name => name.EndsWith(".ogg"))];
        Assert.Equal(seconds.Keys.Order(), files.Select(Path.GetFileNameWithoutExtension).Order());
        foreach (string file in files)
        {
            var clip = new SoundClip(file);
            using var reader = new VorbisReader(new MemoryStream(Resources.Bytes(file)!));
            Assert.Equal(reader.TotalSamples, clip.Frames);
            // The tolerance is half of the last written digit and a little more: tenths of a
            // second for music, hundredths for the rest.
            Assert.Equal(seconds[Path.GetFileNameWithoutExtension(file)], clip.Frames / (double)clip.Rate, clip.IsMusic ? 0.051 : 0.0051);
        }
    }

    [Fact]
    public void A_loop_goes_from_its_last_sample_straight_to_its_first()
    {
        var clip = new SoundClip("sound/clips/win/clear.ogg");
        clip.Decode();
        float[] end = new float[100], start = new float[100], seam = new float[200], later = new float[200];
        clip.Read(0, clip.Frames - 100, 1, true, end);
        clip.Read(0, 0, 1, true, start);
        clip.Read(0, clip.Frames - 100, 1, true, seam);
        // A million rounds later the position falls on the same sample, so the same 200 values
        // must come.
        clip.Read(0, 1e6 * clip.Frames - 100, 1, true, later);
        // If the end were silent, the comparisons below would prove little.
        Assert.Contains(end, sample => sample != 0);
        Assert.Equal([.. end, .. start], seam);
        Assert.Equal(seam, later);
    }

    /// <summary>Two callers that want to play the clip at the same moment both decode it.</summary>
    [Fact]
    public void Asked_for_twice_it_still_gives_its_memory_back()
    {
        var clip = new SoundClip("sound/clips/win/clear.ogg");
        clip.Decode();
        clip.Decode();
        // One Forget has to be enough after two calls of Decode, and the clip must be decodable
        // again afterwards.
        Assert.True(clip.Forget());
        clip.Decode();
        Assert.NotEqual(0, clip.Channels);
    }

    /// <summary>
    /// The length is the number of bytes that are left of the file. Decode must not throw for any
    /// of them, and at 20000 bytes there is enough to play.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(40, false)]
    [InlineData(3000, false)]
    [InlineData(20000, true)]
    public void A_damaged_file_is_silent_or_short(int length, bool isPlayed)
    {
        // The whole file has to be read before the root changes, since its name is looked up under
        // the root.
        byte[] whole = Resources.Bytes("sound/clips/win/clear.ogg")!;
        Resources.Root = Directory.CreateTempSubdirectory("zephra").FullName;
        Directory.CreateDirectory(Path.Combine(Resources.Root, "win"));
        File.WriteAllBytes(Path.Combine(Resources.Root, "win/broken.ogg"), whole[..length]);
        var clip = new SoundClip("win/broken.ogg");
        clip.Decode();
        Assert.Equal(isPlayed, new Mixer().Play(clip).IsPlaying);
        Directory.Delete(Resources.Root, recursive: true);
    }
}
