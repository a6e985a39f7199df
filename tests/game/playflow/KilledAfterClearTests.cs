using System.Runtime.CompilerServices;
using Zephra.Engine.Tests;

namespace Zephra.Game.Tests;

/// <summary>Kills the game while it ends a level, and starts it again with what is on the disk.</summary>
public sealed class KilledAfterClearTests
{
    const int RewardLevel = 9, Kills = 12;

    /// <summary>
    /// The killed process ends after this number of frames at the latest. It writes a line in each frame, so that the kills come at the
    /// same points on a busy computer.
    /// </summary>
    const int Frames = 260;

    const double FrameSeconds = 0.005;

    [ModuleInitializer]
    internal static void LiveAsVictim()
    {
        if (Victim.FolderOf(nameof(KilledAfterClearTests)) is not { } folder) return;
        Preferences.Open(Folders.Data = folder);
        var flow = new GameFlow(RewardLevel);
        flow.Enter(RewardLevel);
        Preferences.Flush();
        Console.Out.WriteLine();
        flow.End(isClear: true);
        while (GameFlow.Popup != nameof(ReadyPopup))
        {
            flow.Stage.Frames();
            Console.Out.WriteLine();
            Thread.Sleep(TimeSpan.FromSeconds(FrameSeconds));
            if (GameFlow.Popup == nameof(ClearRewardPopup) && !ScreenMultiLock.IsLock) flow.Tap("btnPlay");
        }
        Preferences.Flush();
        Environment.Exit(0);
    }

    [Fact]
    public async Task The_next_start_finds_the_whole_clear_or_nothing_of_it()
    {
        var random = new Random(1);
        string[] folders = await Task.WhenAll(Enumerable.Range(0, Kills).Select(kill => Task.Run(() => Victim.Kill(
            nameof(KilledAfterClearTests), 1 + Frames * kill / (Kills - 1), random.NextDouble() * FrameSeconds))));

        var flow = new GameFlow(RewardLevel);
        int coins = Wallet.GetItemCount("coin"), reward = Root.Data.pack.levelRecords[RewardLevel].reward;
        string own = Folders.Data;
        HashSet<(string?, int, bool)> seen = [];
        foreach (string folder in folders)
        {
            flow.Restart(() => Folders.Data = folder);
            seen.Add((GameFlow.NextLevel, Wallet.GetItemCount("coin"), Root.Data.pack.levelRecords[RewardLevel].record.isClear));
        }
        Preferences.Open(Folders.Data = own);
        foreach (string folder in folders) Directory.Delete(folder, recursive: true);
        var (nothing, all) = (("LEVEL-10", coins, false), ("LEVEL-11", coins + reward, true));
        Assert.Empty(seen.Except([nothing, all]));
        Assert.Contains(all, seen);
    }
}
