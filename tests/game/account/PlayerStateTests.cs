/*
 * Checks that PlayerState.Forget drops what the game keeps in memory of one player, after the
 * preferences were replaced with another's. The test fills progress, medals, rank, fails, badges
 * and coins, swaps the preferences, and then looks at each of them.
 */
namespace Zephra.Game.Tests;

public sealed class PlayerStateTests
{
    /// <summary>When the game forgets the last player's data, the preferences already hold the next player's.</summary>
    [Fact]
    public void Nothing_is_left_of_the_last_player()
    {
        _ = new GameFlow(cleared: 3);
        var level = Root.Data.pack[2];
        Assert.True(level.record.isClear);
        var header = Root.Data.pack.levelRecords[2];
        header.record.starCount = 3;
        MedalRushManager.MedalRushCount = 2;
        StarLeagueManager.SetLastRankingRank(4);
        FailRush.IncreaseFailCount();
        BadgeManager.Instance.AddBadge(new BadgeType(7, "news"), "team/17");
        Goods.Grant("coin", 900, "");

        Preferences.DeleteAll();
        // The same key now holds one star instead of three, so a stale record would show.
        Preferences.SetText(header.key, """{"isClear":true,"starCount":1}""");
        PlayerState.Forget();
        header.SaveContext(); // this old object still has the last player's progress
        Assert.Equal((1, 1, 0), (level.record.starCount, Director.totalStarCount, Root.Data.PlayersLevelIndex));
        Assert.Equal((0, 0, 0), (MedalRushManager.MedalRushCount, StarLeagueManager.GetLastRankingRank(), FailRush.ContinueFailCount));
        Assert.False(BadgeManager.Instance.HasBadge(new(7, "news"), "team"));
        // The 900 granted coins are gone, and the configured starting count is back.
        Assert.Equal(CoffreyInstance.GetInventoryItemByID("coin")!.count, Wallet.GetItemCount("coin"));
    }
}
