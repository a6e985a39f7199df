using System.Runtime.CompilerServices;

namespace Zephra.Engine.Tests;

/// <summary>Kills a program while it saves, again and again with the same store.</summary>
public sealed class SuddenDeathTests
{
    const int Lanes = 4, KillsPerLane = 25;

    [ModuleInitializer]
    internal static void LiveAsVictim()
    {
        if (Victim.FolderOf(nameof(SuddenDeathTests)) is not { } folder) return;
        var store = new PreferenceStore(folder);
        for (int round = store.GetInt("round") + 1; ; round++)
        {
            store.SetInt("round", round);
            store.SetText("text", TextOf(round));
            store.Flush();
            Console.Out.WriteLine(round);
        }
    }

    /// <summary>Returns long and short texts by turns, so that a mixture of two saves is noticed.</summary>
    static string TextOf(int round) => new((char)('a' + round % 26), round * 7919 % 50_000);

    static void KillAgainAndAgain(Random random)
    {
        string folder = Directory.CreateTempSubdirectory("zephra").FullName;
        for (int kill = 0; kill < KillsPerLane; kill++)
        {
            using var victim = Victim.Start(nameof(SuddenDeathTests), folder);
            int flushed = int.Parse(victim.StandardOutput.ReadLine()!);
            Thread.Sleep(TimeSpan.FromMilliseconds(random.NextDouble() * 20));
            victim.Kill();
            // The last line may have been cut off in the middle.
            string[] lines = victim.StandardOutput.ReadToEnd().Split('\n');
            if (lines.Length > 1) flushed = int.Parse(lines[^2]);

            var store = new PreferenceStore(folder);
            Assert.InRange(store.GetInt("round"), flushed, flushed + 1);
            Assert.Equal(TextOf(store.GetInt("round")), store.GetText("text"));
            Assert.False(File.Exists(Path.Combine(folder, "preferences.damaged")));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task What_was_on_the_disk_survives_a_kill_at_any_moment() =>
        await Task.WhenAll(Enumerable.Range(0, Lanes).Select(lane => Task.Run(() => KillAgainAndAgain(new Random(lane)))));
}
