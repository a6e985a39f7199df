/*
 * Takes the player to other balls by coins and by stars, both through BallSkins and through taps
 * in the popups. The test runner makes a new instance for each test, so BeginAnew precedes each
 * one, and a test can write its coins and stars straight into Wallet and Root.Data. Popups are
 * opened without being awaited; the stage then has to run before there is something to tap.
 */
namespace Zephra.Game.Tests;

/// <summary>The ways in which the player gets other balls.</summary>
public sealed class BallTests
{
    readonly Stage stage = BeginAnew();

    [Fact]
    public void A_ball_is_bought_once_and_used_only_by_its_owner()
    {
        var ball = Root.Data.starQuest.FindBallByName("Smile ball")!;
        // Ten coins above the price, so the one purchase that succeeds leaves exactly 10.
        Wallet.LoadFromJson($"""["coin", {ball.cost + 10}]""");
        // The ball isn't owned yet, so this must leave the standard ball in use.
        BallSkins.Use(ball);
        Assert.Equal("obj_ball", BallSkins.InUse);
        Assert.True(BallSkins.Buy(ball));
        Assert.False(BallSkins.Buy(ball));
        Assert.Equal(10, Wallet.GetItemCount("coin"));
        BallSkins.Use(ball);
        Assert.Equal(ball.spriteName, BallSkins.InUse);
    }

    /// <summary>The player has enough stars for the ball. A tap fetches it, and the player uses it at once.</summary>
    [Fact]
    public void An_earned_ball_is_fetched()
    {
        // Five levels with three stars each make 15 stars, which is enough for the striped ball.
        for (int i = 0; i < 5; i++) Root.Data.pack.levelRecords[i].record.starCount = 3;
        Assert.True(StarQuestPopup.HasClearStarQuest());
        StarQuestPopup.Open().Forget();
        stage.Seconds(1);
        stage.Tap("obj_ball_stripe");
        stage.Until(() => PopupManager.CurrentPopup is StarQuestRewardPopup && !PopupManager.IsChanging);
        stage.Tap("btnUse");
        stage.Until(() => PopupManager.CurrentPopup is StarQuestPopup && !PopupManager.IsChanging);
        Assert.Equal("obj_ball_stripe", BallSkins.InUse);
        Assert.False(StarQuestPopup.HasClearStarQuest());
    }

    [Fact]
    public void A_click_as_the_next_ball_comes_does_not_buy_it()
    {
        var balls = Root.Data.starQuest.quests.FindAll(ball => ball.cost > 0);
        Wallet.LoadFromJson("""["coin", 5000]""");
        BallInfoPopup.Open(balls[0], balls).Forget();
        stage.Seconds(2);
        stage.Tap("btnRight");
        // Taps the point where the button stands, straight after the turn to the next ball. The
        // untouched 5000 coins show that neither ball was bought.
        stage.Tap(Stage.Find("btnBuy").WorldCenter);
        Assert.Equal(5000, Wallet.GetItemCount("coin"));
    }

    [Fact]
    public void The_next_ball_has_its_price_beside_the_players_stars_as_long_as_there_is_one()
    {
        var balls = Root.Data.starQuest.quests.FindAll(ball => ball.starCount > 0).OrderBy(ball => ball.starCount).ToArray();
        // The list is sorted by stars, so the first ball is the nearest goal. Both numbers have
        // two digits: a goal of 5 would read 00/05.
        Assert.Equal($"00/{balls[0].starCount:00}", BallSkins.StarGoal);
        foreach (var ball in balls) ball.record.isGet = true;
        Assert.Equal("00", BallSkins.StarGoal);
    }

    [Fact]
    public void The_list_that_brings_a_ball_stays_for_the_others()
    {
        for (int i = 0; i < 15; i++) Root.Data.pack.levelRecords[i].record.starCount = 3;
        Assert.Equal(2, BallSkins.Claimable.Count());
        // The key opens the list for the last of the two claimable balls, so the other one is
        // still there to be tapped afterwards.
        StarQuestPopup.Open(BallSkins.Claimable.Last().key).Forget();
        Use();
        stage.Until(() => PopupManager.CurrentPopup is StarQuestPopup && !PopupManager.IsChanging);
        stage.Tap("obj_ball_stripe");
        Use();
        stage.Until(() => PopupManager.CurrentPopup is StarQuestPopup && !PopupManager.IsChanging);
        stage.Seconds(1);
        Assert.IsType<StarQuestPopup>(PopupManager.CurrentPopup);

        void Use()
        {
            stage.Until(() => PopupManager.CurrentPopup is StarQuestRewardPopup && !PopupManager.IsChanging);
            stage.Tap("btnUse");
        }
    }
}
