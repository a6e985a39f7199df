/*
 * Chooses boosters before a level, pays for them and plays with them. Choose marks them,
 * UseReadyBooster takes them from the wallet and returns what the level is begun with, so the
 * choice has to come first. The wallet starts with 500 coins and one flameball.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class ReadyBoosterTests
{
    readonly Stage stage = new();

    public ReadyBoosterTests()
    {
        Startup.Register();
        Wallet.LoadFromJson("""["coin", 500, "flameball", 1, "bubbleball", 0, "trioball", 0, "removeghost", 0]""");
    }

    static void Choose(params string[] names)
    {
        foreach (string name in names) ReadyBoosterManager.GetReadyBooster(name).IsUse = true;
    }

    [Fact]
    public void Owned_boosters_are_used_and_the_others_bought()
    {
        Choose("flameball", "bubbleball", "removeghost", "add5ball");
        Assert.Equal(150 + 100 + 120, ReadyBoosterManager.GetUsedTotalPrice());
        ReadyBoosterManager.UseReadyBooster();
        // The total of 370 includes the flameball, but the owned one is used up instead of paying
        // its 150. So 220 coins go and 280 are left.
        Assert.Equal((280, 0), (Wallet.GetItemCount("coin"), Wallet.GetItemCount("flameball")));
    }

    [Theory]
    [InlineData(GAME_MODE.NORMAL, 19, false)]
    [InlineData(GAME_MODE.NORMAL, 20, true)]
    [InlineData(GAME_MODE.EASTER, 1, true)]
    public void Boosters_open_on_a_level(GAME_MODE mode, int level, bool isOpen)
    {
        // Levels count from 0 here, so level 20 is set as 19.
        SetLevel(level - 1);
        Assert.Equal(isOpen, ReadyBoosterManager.AreOpen(mode));
    }

    /// <summary>Balls from boosters fly first and keep their powers for the whole level. Ghosts stay open.</summary>
    [Fact]
    public void Boosters_last_for_the_level()
    {
        Choose("removeghost", "add5ball", "flameball", "bubbleball");
        // The blocks have 900 lives, so that the level lasts for both volleys.
        var game = PlayScreens.Play(stage, LittleLevel.Parse("normal 900, gc 900, normal 900", balls: 2, visibleHeight: 12),
            ReadyBoosterManager.UseReadyBooster());
        for (int turn = 0; turn < 2; turn++)
        {
            // CountBy lists the types in the order in which they first appear, so this checks the
            // order of flight as well as the numbers. The second turn shows that the powers
            // outlast a volley.
            Assert.Equal([(BallType.FLAME, 10), (BallType.BUBBLE, 10), (BallType.ADD5, 5), (BallType.NORMAL, 2)],
                game.BallList.CountBy(ball => ball.Type).Select(count => (count.Key, count.Value)));
            Assert.Equal((true, true), (game.Blocks.OfType<GhostBlock>().Single().IsOpen, game.BallList[0].IsShow));
            game.ShootBall(game.EndPoint + new Vector2(0.1f, 1));
            stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        }
    }

    /// <summary>Boosters make the text beside the launcher longer, and the launcher may be near a wall.</summary>
    [Fact]
    public void The_balls_are_counted_within_the_screen()
    {
        Choose("flameball", "add5ball");
        var game = PlayScreens.Play(stage, LittleLevel.Parse("-, normal 900, -, -, -", balls: 60, visibleHeight: 12),
            ReadyBoosterManager.UseReadyBooster());
        game.ShootBall(game.EndPoint + new Vector2(0.12f, 1));
        stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        // The 60 balls of the level are shown apart from the 15 of the boosters, which are 10
        // flames and 5 more.
        Assert.Equal("×60+15", game.ballText.Text);
        // The right edge is the centre plus half the text's width, converted from canvas units to
        // those of the world. It must stay 0.1 within the edge of the screen.
        float right = game.ballText.Owner.WorldPosition.X + game.ballText.PreferredSize.X / Canvas.PerUnit / 2;
        Assert.InRange(right, 0, Canvas.Width / Canvas.PerUnit / 2 - 0.1f);
    }
}
