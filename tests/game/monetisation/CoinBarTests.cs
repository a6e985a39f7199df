/*
 * Tests how rubies fly to the counter on the screen. The wallet has its new number at once, while
 * the counter follows only as the rubies land, and ScreenMultiLock is held from the start of the
 * flight to its end.
 */
namespace Zephra.Game.Tests;

public sealed class CoinBarTests
{
    readonly Stage stage = BeginAnew();
    readonly Label counter;
    readonly CoinBar bar;

    public CoinBarTests()
    {
        Startup.Register();
        // The wallet is filled before the bar is made, so the counter starts at 50.
        Wallet.LoadFromJson("""["coin", 50]""");
        var screen = Canvas.Screen("screen", 0);
        counter = screen.Counter("icon_ruby", 436, 32);
        bar = new(counter);
        screen.SetParent(null);
    }

    [Theory]
    [InlineData(100, "70")]
    [InlineData(3, "50")]
    public void Rubies_are_counted_as_they_land(int gain, string afterTheFirst)
    {
        // Of 100 rubies, a fifth has landed after 0.6 seconds (50 + 20 = 70). Of 3 none shows yet,
        // but the end of the flight brings the exact sum.
        Wallet.Gain("coin", gain);
        Assert.Equal("50", counter.Text);
        var flight = bar.DrawCoinWithEffect(default);
        stage.Seconds(0.6);
        Assert.Equal(afterTheFirst, counter.Text);
        Assert.True(ScreenMultiLock.IsLock);
        stage.Until(flight);
        Assert.Equal($"{50 + gain}", counter.Text);
        Assert.False(ScreenMultiLock.IsLock);
    }

    [Fact]
    public void A_ruby_floats_up_turns_and_rests_before_it_goes()
    {
        var coin = Pool.GetItem<RubyItem>(nameof(RubyItem));
        var flight = coin.MoveUp(new(1, 2));
        stage.Seconds(0.075);
        Assert.InRange(coin.Owner.Scale.X, -0.4f, 0.4f); // the ruby is seen from its edge
        // At 0.675 seconds the ruby has risen by 0.3 and rests; its task ends only within the next
        // 0.4 seconds.
        stage.Seconds(0.6);
        Assert.Equal((1, 2.3f), (coin.Owner.Position.X, coin.Owner.Position.Y));
        Assert.False(flight.IsCompleted);
        stage.Seconds(0.4);
        Assert.True(flight.IsCompleted);
    }

    /// <summary>The screen may be destroyed while rubies fly to its counter.</summary>
    [Fact]
    public void A_flight_to_a_lost_bar_still_gives_the_screen_back()
    {
        Wallet.Gain("coin", 10);
        var flight = bar.DrawCoinWithEffect(default);
        bar.Owner.Destroy();
        stage.Until(flight);
        Assert.False(ScreenMultiLock.IsLock);
    }
}
