/*
 * Checks how sprites get their pixels at the size of the view, let go of them and keep them on
 * disk. With Sprites.Immediate on, Pixels is ready when it is read. InWindow turns it off, so that
 * pictures are made in the background and the tests have to wait for them. View, Sprites and the
 * cache folder are shared state, so each test first sets the view it needs. The last test takes
 * PixelStore alone and damages its file in several ways.
 */
using SkiaSharp;

namespace Zephra.Engine.Tests;

public sealed class SpriteImageTests
{
    /// <summary>
    /// This is an upper bound for slow machines. A wait ends as soon as its condition holds.
    /// </summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(1);

    /// <summary>
    /// The finally block matters because the switch is static: a failed test would otherwise leave
    /// the later ones without immediate pictures.
    /// </summary>
    static void InWindow(Action test)
    {
        Sprites.Immediate = false;
        try
        {
            test();
        }
        finally
        {
            Sprites.Immediate = true;
        }
    }

    /// <summary>
    /// Reads Pixels again and again until the width fits. Until then it may be null or have the old
    /// size.
    /// </summary>
    static void WaitFor(Sprite sprite, int width) => Assert.True(SpinWait.SpinUntil(() => sprite.Pixels?.Width == width, patience));

    static string FileOf(string sprite) => Path.Combine(Folders.Cache, "sprites", sprite);

    static bool IsEmpty(SKImage image) => !BytesOf(image).AsSpan().ContainsAnyExcept((byte)0);

    /// <summary>
    /// The bytes are copied because the span points into memory that must not be used after the
    /// pixmap is disposed.
    /// </summary>
    static byte[] BytesOf(SKImage image)
    {
        using var pixels = image.PeekPixels();
        return pixels.GetPixelSpan().ToArray();
    }

    [Fact]
    public void Every_sprite_shows_something()
    {
        View.Resize(160, 284);
        // Several names can lead to the same sprite, which needs to be looked at once.
        var sprites = Sprites.Names.Select(name => Sprites.Find(name)!).Distinct().ToArray();
        // Without this, an empty table would pass the test.
        Assert.True(sprites.Length > 900);
        var empty = sprites.AsParallel().Where(sprite => IsEmpty(sprite.Pixels!));
        Assert.Empty(empty.Select(sprite => sprite.Name));
    }

    [Fact]
    public void A_window_shows_the_old_size_until_the_new_one_is_ready()
    {
        var sprite = Sprites.Find("icon_ruby")!;
        View.Resize(640, 1136);
        Assert.Equal(64, sprite.Pixels!.Width);
        InWindow(() =>
        {
            View.Resize(1280, 2272);
            // Twice the view needs 128 pixels, but the first read still gives the 64 made before.
            Assert.Equal(64, sprite.Pixels!.Width);
            WaitFor(sprite, width: 128);
        });
    }

    [Fact]
    public void What_has_not_been_seen_for_some_screens_is_let_go_and_comes_back()
    {
        Sprite often = Sprites.Find("icon_ruby")!, once = Sprites.Find("icon_thunder")!;
        View.Resize(640, 1136);
        Assert.True(often.Pixels != null && once.Pixels != null);
        InWindow(() =>
        {
            for (int screen = 0; screen < 10; screen++)
            {
                // Looking at this sprite on every second screen is enough to keep it, while the
                // other is not read during the ten changes.
                if (screen % 2 == 0) Assert.NotNull(often.Pixels);
                Sprites.ChangeScreen();
            }
            // Reading Pixels gives null here, and the reads in WaitFor then bring the picture
            // back.
            Assert.Null(once.Pixels);
            WaitFor(once, width: (int)once.Width);
        });
    }

    [Fact]
    public void What_was_prepared_is_there_at_first_sight_however_late_that_is()
    {
        var ruby = new SpriteImage("icon_ruby", new(64));
        using var window = SKSurface.Create(new SKImageInfo(640, 1136));
        InWindow(() =>
        {
            ruby.Prepare();
            Assert.True(SpinWait.SpinUntil(() => ruby.IsMade, patience));
            // Current is not read in these ten screens, because that would already be the first
            // sight. LetGo must spare a prepared picture for as long as it is unseen.
            for (int screen = 0; screen < 10; screen++)
            {
                Renderer.Draw(window.Canvas);
                Sprites.ChangeScreen();
                ruby.LetGo();
            }
            Assert.NotNull(ruby.Current);
        });
    }

    [Fact]
    public void A_damaged_file_of_a_large_picture_is_replaced()
    {
        var island = Sprites.Find("img_island")!;
        string file = FileOf("img_island");
        View.Resize(640, 1136);
        // The undamaged pixels are taken first, as the measure for those made after the damage.
        byte[] drawn = BytesOf(island.Pixels!);
        InWindow(() =>
        {
            View.Resize(320, 568);
            WaitFor(island, width: 200);
            Assert.True(SpinWait.SpinUntil(() => File.Exists(file), patience));
            byte[] kept = File.ReadAllBytes(file);
            // Clearing the second half keeps the file's length. A different length further down
            // therefore shows that the file was written anew.
            kept.AsSpan(kept.Length / 2).Clear();
            File.WriteAllBytes(file, kept);
            View.Resize(640, 1136);
            WaitFor(island, width: 400);
            Assert.True(SpinWait.SpinUntil(() => new FileInfo(file).Length != kept.Length, patience));
        });
        Assert.Equal(drawn, BytesOf(island.Pixels!));
    }

    [Fact]
    public void Kept_pixels_come_back_only_undamaged_and_for_the_same_source()
    {
        byte[] source = [1, 2, 3], pixels = new byte[40_000], found = new byte[pixels.Length];
        new Random(1).NextBytes(pixels);
        PixelStore.Write("test", source, pixels);
        Assert.True(PixelStore.Read("test", source, found));
        Assert.Equal(pixels, found);
        // A source that differs in one byte must not match, and neither must a buffer that is four
        // bytes too short or too long.
        Assert.False(PixelStore.Read("test", [1, 2, 4], found));
        Assert.False(PixelStore.Read("test", source, new byte[pixels.Length - 4]));
        Assert.False(PixelStore.Read("test", source, new byte[pixels.Length + 4]));

        string file = FileOf("test");
        byte[] content = File.ReadAllBytes(file);
        foreach (int place in new[] { 0, 40, content.Length / 2, content.Length - 1 })
        {
            // Each round damages a fresh copy, so that a single byte is wrong at a time. The
            // exclusive or with 0x55 changes any byte.
            byte[] damaged = [.. content];
            damaged[place] ^= 0x55;
            File.WriteAllBytes(file, damaged);
            Assert.False(PixelStore.Read("test", source, found), $"damaged at {place}");
        }
        File.WriteAllBytes(file, content[..^100]);
        Assert.False(PixelStore.Read("test", source, found));
    }
}
