using System.Runtime.CompilerServices;
using Zephra.Engine.Tests;

namespace Zephra.Game.Tests;

/// Kills the game while it ends a level and starts it again on what is left on the disk.
public sealed class KilledAfterClearTests
{
    const int RewardLevel = 9, Kills = 12;

    /// The victim lives so many times as fast as a player. Then all is over in so many seconds.
    const double Haste = 3, Span = 1.5;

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
            Thread.Sleep(TimeSpan.FromSeconds(1 / 60.0 / Haste));
            if (GameFlow.Popup == nameof(ClearRewardPopup) && !ScreenMultiLock.IsLock) flow.Tap("btnPlay");
        }
        Environment.Exit(0);
    }

    [Fact]
    public async Task TheNextStartFindsTheWholeClearOrNothingOfIt()
    {
        var random = new Random(1);
        string[] folders = await Task.WhenAll(Enumerable.Range(0, Kills)
            .Select(kill => Task.Run(() => Victim.Kill(nameof(KilledAfterClearTests), 1, Span * (kill + random.NextDouble()) / Kills))));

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
        foreach (string folder in folders) Directory.Delete(folder, true);
        // On a busy machine all may have died on the same side of it.
        Assert.Empty(seen.Except([("LEVEL - 10", coins, false), ("LEVEL - 11", coins + reward, true)]));
    }
}
