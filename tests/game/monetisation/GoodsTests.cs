/*
 * Tests that what is granted, paid and used reaches the counter, the saved wallet and the
 * analytics. Each test starts with 50 rubies and one hammer, and reads Saved last, since that
 * starts the game anew.
 */
namespace Zephra.Game.Tests;

public sealed class GoodsTests : IDisposable, IAnalyticsSender
{
    readonly Label counter;
    readonly List<string> used = [];

    public GoodsTests()
    {
        AnalyticsHelper.AddSender(this);
        BeginAnew();
        Startup.Register();
        Wallet.LoadFromJson("""["coin", 50, "hammer", 1]""");
        var screen = Canvas.Screen("screen", 0);
        counter = screen.Counter("icon_ruby", 436, 32);
        // Nothing here keeps the bar, yet Goods reaches the counter through it.
        _ = new CoinBar(counter);
        screen.SetParent(null);
    }

    public void Dispose() => AnalyticsHelper.RemoveSender(this);

    ANALYTICS_TYPE IAnalyticsSender.AnalyticsType => ANALYTICS_TYPE.SKELD;

    /// <summary>Notes the items that are logged as used, with their values.</summary>
    void IAnalyticsSender.SendLog(string eventName, EventParameters parameters)
    {
        // Other events and other actions are passed over; an entry reads like "coin 0.53".
        if (eventName == "Coffrey" && parameters["v2"] is "Use") used.Add($"{parameters["v5"]} {parameters["v7"]}");
    }

    /// <summary>The numbers of rubies and hammers that the game finds at its next start.</summary>
    static (int Coins, int Hammers) Saved
    {
        get
        {
            // A new stage makes the wallet load what was stored, so unsaved changes would be
            // missing.
            _ = new Stage();
            return (Wallet.GetItemCount("coin"), Wallet.GetItemCount("hammer"));
        }
    }

    [Theory]
    [InlineData(false, "80")]
    [InlineData(true, "50")]
    public void What_is_granted_is_saved_and_shown(bool willFly, string shown)
    {
        // The saved numbers are the same in both cases. With willFly the counter stays at 50,
        // because the flight is to raise it.
        Goods.Grant([("coin", 30), ("hammer", 2)], "clear", willFly: willFly);
        Assert.Equal(shown, counter.Text);
        Assert.Equal((80, 3), Saved);
    }

    [Fact]
    public void Nobody_pays_more_than_they_have()
    {
        Assert.False(Goods.Pay("coin", 51, "shop", ""));
        Assert.True(Goods.Pay("coin", 50, "shop", ""));
        Assert.Equal("0", counter.Text);
        Assert.Equal((0, 1), Saved);
    }

    [Fact]
    public void Ones_own_are_used_before_rubies()
    {
        // The first use takes the hammer and leaves 50 rubies, the second costs 40, and the third
        // fails because only 10 are left.
        Assert.True(Goods.Use("hammer", 40, COFFREY_WHERE.ready, ""));
        Assert.Equal("50", counter.Text);
        Assert.True(Goods.Use("hammer", 40, COFFREY_WHERE.ready, ""));
        Assert.False(Goods.Use("hammer", 40, COFFREY_WHERE.ready, ""));
        Assert.Equal((10, 0), Saved);
    }

    /// <summary>An undo has a value though nobody can own one.</summary>
    [Fact]
    public void What_is_used_at_once_has_its_worth()
    {
        // One call logs two uses: the rubies spent, then the item.
        Goods.Use("undo", 40, COFFREY_WHERE.playscene, "");
        Assert.Equal(["coin 0.53", "undo 1.33"], used);
    }
}
