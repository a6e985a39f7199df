/*
 * Plays particles on a Stage and checks them by their counts, their state and the pixels of the
 * rendered picture. The stage and the screen are fields, so each test gets new ones, and a test
 * adds its effects to the screen before it lets time pass. Times are chosen around the particles'
 * lifetimes.
 */
using SkiaSharp;

namespace Zephra.Engine.Tests;

public sealed class ParticlesTests
{
    readonly Stage stage = new(640, 1136);
    readonly SceneObject screen = Canvas.Screen("screen", 0);

    public ParticlesTests() => screen.SetParent(null);

    /// <summary>The particles of a block that breaks.</summary>
    static SceneObject Crash() => new("crash", 62, 47)
    {
        new Particles("fx_shard")
        {
            // With lives of 0.4 to 0.5 seconds, all shards are there after 0.3 seconds and none
            // after 0.6.
            Burst = 10, Life = (0.4f, 0.5f), Colors = [new(0xFFFFCB2B)], Scale = (0.6f, 1.1f),
            Speed = (60, 260), Gravity = 900, Spin = (-540, 540), Tumble = (180, 540),
        },
        new Particles("fx_spark") { Burst = 1, Life = (0.2f, 0.2f), Scale = (2, 2), Blend = SpriteBlend.Add },
    };

    [Fact]
    public void A_burst_falls_vanishes_and_tells_its_end_once()
    {
        var crash = Crash();
        var shards = crash.Get<Particles>()!;
        int ends = 0;
        shards.Finished = () => ends++;
        screen.Add(crash);
        stage.Seconds(0.3);
        using var picture = SKBitmap.FromImage(stage.Picture());
        Assert.NotEqual(0, Below(picture));
        stage.Seconds(0.3);
        Assert.Equal((false, 1), (shards.IsPlaying, ends));
        using var after = SKBitmap.FromImage(stage.Picture());
        Assert.Equal(0, Below(after));
        crash.Active = false;
        // Switching the object on again starts the burst anew.
        crash.Active = true;
        Assert.True(shards.IsPlaying);

        // Counts bright pixels in a strip that starts 32 pixels below the middle of the picture
        // (1136 / 2 = 568), where only fallen shards can show.
        static int Below(SKBitmap picture)
        {
            int seen = 0;
            for (int y = 600; y < 700; y++)
                for (int x = 200; x < 440; x++)
                    if (picture.GetPixel(x, y).Red > 128) seen++;
            return seen;
        }
    }

    /// <summary>
    /// Each run builds its own stage, so the scattered values must repeat from the same start for
    /// the bytes to be equal.
    /// </summary>
    [Fact]
    public void Pictures_come_out_the_same_each_time()
    {
        Assert.Equal(Picture(), Picture());

        byte[] Picture()
        {
            var stage = new Stage(640, 1136);
            var screen = Canvas.Screen("screen", 0);
            screen.SetParent(null);
            screen.Add(Crash());
            stage.Seconds(0.2);
            using var picture = SKBitmap.FromImage(stage.Picture());
            return picture.Bytes;
        }
    }

    /// <summary>
    /// 1000 a second, each living half a second, would level off at 500 if there were no limit.
    /// </summary>
    static Particles Stream() => new("fx_confetti") { Rate = 1000, Duration = float.PositiveInfinity, Life = (0.5f, 0.5f) };

    [Fact]
    public void A_stream_runs_until_it_is_stopped_and_no_more_than_the_most_are_alive()
    {
        Particles first = Stream(), second = Stream();
        screen.Add(new SceneObject("first") { first });
        screen.Add(new SceneObject("second") { second });
        stage.Seconds(0.4);
        // Without the limit both streams together would have about 800 after 0.4 seconds. They
        // share one limit, so switching the first off lets the second fill it alone.
        Assert.Equal(Particles.MaxAlive, first.Count + second.Count);
        first.Owner.Active = false;
        stage.Seconds(0.4);
        Assert.Equal((0, Particles.MaxAlive), (first.Count, second.Count));
        // Stop ends only the supply. Those alive fly on for up to 0.5 seconds, so 0.6 are enough.
        second.Stop();
        Assert.True(second.IsPlaying);
        stage.Seconds(0.6);
        Assert.False(second.IsPlaying);
    }

    [Fact]
    public void Flying_and_drawing_allocate_nothing()
    {
        var stream = Stream();
        screen.Add(new SceneObject("stream") { stream });
        stage.Seconds(1);
        using var surface = SKSurface.Create(new SKImageInfo(640, 1136));
        var canvas = surface.Canvas;
        // Run once before measuring, so that allocations made only by the first drawing don't
        // count.
        stream.Draw(canvas, default);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 20; i++)
        {
            stream.OnFrame();
            stream.Draw(canvas, default);
        }
        // The counter covers this thread only, so tests running in parallel don't disturb it.
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
