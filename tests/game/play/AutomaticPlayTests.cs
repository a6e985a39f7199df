using System.Numerics;
using Zephra.Tools;

namespace Zephra.Game.Tests;

public class AutomaticPlayTests
{
    [Fact]
    public void TheSameSeedGivesTheSameMatch()
    {
        Match Play() => Match.Play(Root.Data.pack[40], 7, isBeginner: true);
        var first = Play();
        Assert.Null(first.Fault);
        Match.Play(Root.Data.pack[5], 8, isBeginner: true);
        Assert.Equal(first, Play());
    }

    /// A short slice of what "soak play" does at length.
    [Fact]
    public void NothingBreaksHoweverWildlySomebodyPlays() => Assert.Null(new WildPlayer(1).Play(300));

    /// A slow machine plays the same game as a fast one.
    [Theory]
    [InlineData(36)] // bombs and more balls
    [InlineData(102)] // shutters and text blocks
    [InlineData(118)] // firecrackers, keys and portals
    public void VolleysGoTheSameWayHoweverLongAFrameIs(int index) => Assert.Equal(Play(index, 1 / 60.0), Play(index, 0.1));

    static string Play(int index, double frame)
    {
        var stage = new Stage();
        Startup.Register();
        var game = PlayScreens.Play(stage, Root.Data.pack[index]);
        for (int volley = 0; volley < 4; volley++)
        {
            game.ShootBall(game.EndPoint + (Vector2)Vec.Unit(40 + volley * 23));
            for (double time = 0; game.State != GameManager.STATE.CAN_INPUT && time < 100; time += frame) Loop.Frame(frame);
        }
        return $"{game.EndPoint} {game.scoreHandler.CurrentScore} {string.Join(' ', game.Blocks.Select(block => block?.Life))}";
    }
}
