/*
 * Tests that a purchase is saved completely or not at all, even if the process dies in the middle.
 * The test starts nine processes, each of which plays the same three popups in LiveAsVictim and is
 * killed at a chosen moment. It then opens each folder they leave, as the next start of the game
 * would, and compares what it finds with the four states that are allowed.
 */
using System.Runtime.CompilerServices;
using Zephra.Engine.Tests;

namespace Zephra.Game.Tests;

/// <summary>Kills the game while the player gets rubies: for a video, from the piggy bank and with an offer.</summary>
public sealed class KilledWhileBuyingTests
{
    const int Saved = 400, KillsPerPopup = 3;

    /// <summary>The killed process plays this many times as fast as a player.</summary>
    const double Haste = 12;

    /// <summary>At this speed, each popup is over in less than this number of seconds.</summary>
    const double Span = 0.9;

    /// <summary>
    /// Runs in every process that loads this assembly, before any of its tests. Without a victim's
    /// folder it returns at once, so an ordinary test run goes on.
    /// </summary>
    [ModuleInitializer]
    internal static void LiveAsVictim()
    {
        if (Victim.FolderOf(nameof(KilledWhileBuyingTests)) is not { } folder) return;
        Preferences.Open(Folders.Data = folder);
        var stage = new Stage();
        Startup.Register();
        SetLevel(20);
        PiggyBankManager.SetCoin(Saved);
        AdManager.Initialize();
        stage.Until(AdManager.IsPossibleToShowVideo);
        Live(Daily7RewardPopup.Open(), "btnVideo");
        Live(PiggyBankPopup.Open(), "btnBuy");
        Live(StarterKitPopup.Open(), "btnBuy");
        // A victim never goes on to run tests; it waits here until it's killed.
        Thread.Sleep(Timeout.Infinite);

        void Live(Task popup, string button)
        {
            stage.Seconds(2);
            // The state before the purchase is on the disk before the line goes out, and the line
            // goes out before the tap. A kill after it can only meet this popup's purchase.
            Preferences.Flush();
            Console.Out.WriteLine();
            stage.Tap(button);
            while (!popup.IsCompleted)
            {
                stage.Frames();
                Preferences.Flush(); // no frame goes by unsaved
                // About 1.4 milliseconds a frame, a twelfth of a sixtieth of a second.
                Thread.Sleep(TimeSpan.FromSeconds(1 / 60.0 / Haste));
            }
        }
    }

    [Fact]
    public async Task The_player_has_the_goods_and_their_price_is_paid_or_neither()
    {
        var random = new Random(1);
        // Each popup's span is split into three slots with one kill in each. Kill 4, for example,
        // belongs to popup 2 and slot 1, and comes 0.3 to 0.6 seconds in.
        string[] folders = await Task.WhenAll(Enumerable.Range(0, 3 * KillsPerPopup).Select(kill => Task.Run(() => Victim.Kill(
            nameof(KilledWhileBuyingTests), 1 + kill / KillsPerPopup,
            Span * (kill % KillsPerPopup + random.NextDouble()) / KillsPerPopup))));

        string own = Folders.Data;
        HashSet<(int Coins, int Day, int Piggy, int Purchases, bool IsKitThere)> seen = [];
        foreach (string folder in folders)
        {
            Preferences.Open(Folders.Data = folder);
            _ = new Stage();
            seen.Add((Wallet.GetItemCount("coin"), Daily7RewardManager.Day, PiggyBankManager.GetCoin(), PurchaseManager.GetBuyCount(),
                StarterKitManager.CanShow()));
        }
        // The test's own folder is opened again before the others are deleted, so the preferences
        // don't point to a folder that's gone.
        Preferences.Open(Folders.Data = own);
        foreach (string folder in folders) Directory.Delete(folder, recursive: true);

        // The allowed states build on each other, as the victim opens the popups in a fixed order.
        // The video doubles the first day's reward.
        int start = CoffreyInstance.GetInventoryItemByID("coin")!.count, gift = 2 * Daily7RewardManager.RewardCoins[0];
        int kit = CoffreyInstance.GetShopItemByID("newstarterkit")!.rewards.First(reward => reward.itemId == "coin").count;
        Assert.Empty(seen.Except(
        [
            (start, 0, Saved, 0, true),
            (start + gift, 1, Saved, 0, true),
            (start + gift + Saved, 1, 0, 1, true),
            (start + gift + Saved + kit, 1, 0, 2, false),
        ]));
    }
}
