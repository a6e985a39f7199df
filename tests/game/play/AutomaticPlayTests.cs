using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class AutomaticPlayTests
{
    [Fact]
    public void The_same_seed_gives_the_same_match()
    {
        var first = Play();
        Assert.Null(first.Fault);
        Match.Play(Root.Data.pack[5], 8, isBeginner: true);
        Assert.Equal(first, Play());

        Match Play() => Match.Play(Root.Data.pack[40], 7, isBeginner: true);
    }

    /// <summary>Plays for a short time. "tools -- soak play" does the same for longer.</summary>
    [Fact]
    public void Nothing_breaks_however_wildly_somebody_plays() => Assert.Null(new WildPlayer(1).Play(300));

    [Theory]
    [InlineData(40)] // sliding blocks
    [InlineData(36)] // bombs and more balls
    [InlineData(102)] // shutters and text blocks
    [InlineData(118)] // firecrackers, keys and portals
    public void A_level_goes_the_same_way_however_long_a_frame_is(int index) => Assert.Null(FrameSoak.FaultOf(Root.Data.pack[index]));
}
