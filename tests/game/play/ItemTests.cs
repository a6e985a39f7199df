/*
 * Uses the helpers of a level (hammer, laser, double ball and thunder) as well as the power balls,
 * and checks what they cost, what they do and when they wear off. A test usually fills the wallet
 * with Own, taps a button, lets time pass and reads the wallet, the rows and the types of the
 * balls. The wallet is shared by the whole program, so the constructor empties it of helpers and
 * coins before each test. Effects that last for one volley are checked again after the volley has
 * been played.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class ItemTests
{
    /// <summary>
    /// Not readonly, because a test that pays twice needs a fresh board in between.
    /// </summary>
    TestBoard board = new("normal 40, normal 10, normal 3/normal 5, -, normal 2", balls: 4);

    public ItemTests() => Own();

    GameManager Game => board.Game;

    /// <summary>
    /// Sets the counts of the four helpers, with 0 for those not named, so nothing is left over
    /// from an earlier call. Own(100, "hammer", 1) gives one hammer, no other helper and 100 coins.
    /// </summary>
    static void Own(int coins = 0, string? item = null, int count = 0)
    {
        foreach (string id in (string[])["hammer", "laser", "doubleball", "thunder"])
            Wallet.LoadFromJson($"""["{id}", {(id == item ? count : 0)}, "coin", {coins}]""");
    }

    /// <summary>
    /// Waits after the tap, so that its effect can be seen and a following tap isn't taken for a
    /// hasty second click.
    /// </summary>
    void Tap(string button)
    {
        board.Stage.Tap(button);
        board.Stage.Seconds(0.6);
    }

    /// <summary>
    /// Single throws unless exactly one handler in the world has this id.
    /// </summary>
    static ItemHandler Item(string id) => World.All<ItemHandler>().Single(item => item.ShopID == id);

    /// <summary>
    /// Helpers that the player owns are used first, then rubies. If there are too few, the shop opens and nothing else happens.
    /// </summary>
    [Theory]
    [InlineData("btnHammer", "hammer", 100)]
    [InlineData("btnLaser", "laser", 120)]
    [InlineData("btnAddBall", "doubleball", 100)]
    [InlineData("btnThunder", "thunder", 100)]
    public void An_item_is_paid_for(string button, string id, int price)
    {
        // One coin too few: the shop opens, the coins stay and the item doesn't count as used.
        Own(price - 1);
        Tap(button);
        Assert.Equal("StorePopup", PopupManager.CurrentPopup?.GetName());
        Assert.Equal((price - 1, false), (Wallet.GetItemCount("coin"), Game.Play.isItemUsed));
        PopupManager.CloseImmediate();
        board.Stage.Frames();

        // The player could pay here, but one of the two owned helpers goes and the coins stay.
        Own(price, id, 2);
        Tap(button);
        Assert.Equal((price, 1, true), (Wallet.GetItemCount("coin"), Wallet.GetItemCount(id), Game.Play.isItemUsed));

        // On the old board isItemUsed is already true and would prove nothing about the purchase.
        board = new("normal 40/normal 5");
        Own(price);
        Tap(button);
        Assert.Equal((0, true), (Wallet.GetItemCount("coin"), Game.Play.isItemUsed));
    }

    [Fact]
    public void The_board_tells_when_rubies_were_spent()
    {
        int told = 0;
        Game.OnUpdateCoin += () => told++;
        Own(100, "hammer", 1);
        Tap("btnHammer");
        // Using an owned hammer spends no coins, so nothing is told. The next one costs 100 and is
        // told once.
        Assert.Equal((100, 0), (Wallet.GetItemCount("coin"), told));
        board.Stage.Seconds(1);
        Tap("btnHammer");
        Assert.Equal((0, 1), (Wallet.GetItemCount("coin"), told));
    }

    [Fact]
    public void A_locked_item_is_only_for_those_who_own_one()
    {
        Own(500);
        // The lock stops the purchase even with 500 coins, but an owned hammer still works.
        Game.hammerHandler.SetLock(true);
        Tap("btnHammer");
        Assert.Equal((500, false), (Wallet.GetItemCount("coin"), Game.Play.isItemUsed));
        Own(500, "hammer", 1);
        board.Stage.Seconds(1);
        Tap("btnHammer");
        Assert.Equal((0, true), (Wallet.GetItemCount("hammer"), Game.Play.isItemUsed));
    }

    /// <summary>A helper is free on the level that explains it, until this level is cleared, and nowhere else.</summary>
    [Theory]
    [InlineData("hammer", 9)]
    [InlineData("doubleball", 14)]
    [InlineData("thunder", 23)]
    [InlineData("laser", 29)]
    public void An_item_is_free_where_it_is_explained(string id, int level)
    {
        Assert.True(IsFree(level));
        // The popup is named after the handler's type: a type called HammerHandler would lead to
        // HammerTutorialPopup.
        Assert.Equal(Item(id).GetType().Name.Replace("Handler", "TutorialPopup"), PopupManager.CurrentPopup?.GetName());
        // The start of the game waits behind the explanation and appears once the popup is closed.
        Assert.False(Game.gameStart.Owner.Active);
        PopupManager.CloseImmediate();
        board.Stage.Seconds(0.5);
        Assert.True(Game.gameStart.Owner.Active && Item(id).IsTutorial);
        board.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        // Shooting ends the tutorial, though the level isn't cleared yet.
        Game.MoveAsJoystickUp(90);
        Assert.False(Item(id).IsTutorial);
        Assert.False(IsFree(level + 1));
        Assert.False(IsFree(level, GAME_MODE.EASTER));
        var record = Root.Data.pack.levelRecords[level - 1].record;
        record.isClear = true;
        Assert.False(IsFree(level));
        // The records belong to the shared level data, so the mark is taken back for the tests
        // that follow.
        record.isClear = false;

        // Begins the level anew and gives it half a second to set up before asking. Levels count
        // from 1 but the pack from 0, hence the subtraction.
        bool IsFree(int level, GAME_MODE mode = GAME_MODE.NORMAL)
        {
            Game.Release();
            Game.Init(Root.Data.pack[level - 1], mode: mode);
            board.Stage.Seconds(0.5);
            return Item(id).IsFree;
        }
    }

    [Fact]
    public void The_hammer_breaks_the_lowest_row()
    {
        Own(200);
        Tap("btnHammer");
        board.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal("normal 40, normal 10, normal 3", board.Rows);
    }

    [Fact]
    public void The_thunder_takes_a_share_of_all_lives()
    {
        Own(200);
        // The place is remembered before the first tap, so the second tap lands there whatever has
        // become of the button.
        var place = Stage.Find("btnThunder").WorldCenter;
        Tap("btnThunder");
        board.Stage.Tap(place);
        // Two taps cost 100 once, not 200.
        Assert.Equal(100, Wallet.GetItemCount("coin"));
        board.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        // Blocks lose about three tenths in whole lives: 40 loses 12 and 10 loses 3, while 5, 3
        // and 2 lose one each.
        Assert.Equal("normal 28, normal 7, normal 2 / normal 4, -, normal 1", board.Rows);
    }

    [Fact]
    public void The_laser_arms_ordinary_balls_for_one_volley()
    {
        Own(500);
        Game.BallList[0].SetBallType(BallType.FLAME);
        // The origin type is set along with the current one, so that the ball is still a flame
        // after the volley, when the lasers fall back to normal.
        Game.BallList[0].ChangeOriginType(BallType.FLAME);
        Tap("btnLaser");
        Tap("btnLaser");
        // The second tap is free of charge, since the balls are armed already: 500 - 120 = 380.
        Assert.Equal(380, Wallet.GetItemCount("coin"));
        Assert.Equal([BallType.FLAME, BallType.LASER, BallType.LASER, BallType.LASER], Game.BallList.Select(ball => ball.Type));
        board.Play();
        Assert.Equal([BallType.FLAME, BallType.NORMAL, BallType.NORMAL, BallType.NORMAL], Game.BallList.Select(ball => ball.Type));
    }

    [Fact]
    public void Video_lasers_stay_for_the_level()
    {
        // The block has 90 lives, enough to outlast both volleys.
        var board = new TestBoard("normal 90", balls: 7);
        board.Game.GetVideoItem("laser");
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        for (int turn = 0; turn < 2; turn++)
        {
            // Five lasers join the seven balls and are still there in the second turn, unlike
            // bought ones, which turn back after one volley.
            Assert.Equal((12, 5), (board.Game.BallList.Count, board.Game.BallList.Count(ball => ball.Type == BallType.LASER)));
            board.Play(new(1, 3));
        }
    }

    [Fact]
    public void The_double_ball_mirrors_one_volley()
    {
        Own(500);
        Tap("btnAddBall");
        Tap("btnAddBall");
        // The second tap neither pays again nor doubles again: four balls become eight, not
        // sixteen.
        Assert.Equal((400, 8), (Wallet.GetItemCount("coin"), Game.BallList.Count));
        board.Shoot(new(1, 2));
        board.Stage.Seconds(0.1);
        // The copies follow the four originals in the list, so ball 4 mirrors ball 0: the same
        // speed upwards, the opposite one sideways. It is read shortly after the shot, before
        // bounces can part the two.
        Assert.Equal(Game.BallList[0].Velocity * new Vector2(-1, 1), Game.BallList[4].Velocity);
        board.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal((4, false), (Game.BallList.Count, Game.doubleBallHandler.IsUse));
    }

    /// <summary>A ball keeps the first power that it gets.</summary>
    [Fact]
    public void A_ball_has_one_power()
    {
        var board = new TestBoard("normal 9/booster 1", balls: 2);
        // Marks the tutorial as seen, so that it doesn't come up when the booster is collected.
        TutorialHandler.DidShowBoosterTutorial2 = true;
        board.Play();
        Own(0, "laser", 1);
        board.Stage.Tap("btnLaser");
        board.Stage.Tap("btnPower");
        // The balls are lasers already, so the power button changes nothing and the booster is
        // kept for a later volley.
        Assert.Equal((BallType.LASER, true), (board.Game.BallList[0].Type, board.Game.boosterHandler.HasBooster));
        board.Play();
        board.Stage.Tap("btnPower");
        // Now the power came first, so the laser can't be chosen until this volley is over.
        Assert.Equal((BallType.BOOSTER, false), (board.Game.BallList[0].Type, board.Game.hud.Laser.Button.Interactable));
        board.Play();
        Assert.True(board.Game.hud.Laser.Button.Interactable);
    }

    /// <summary>The player collects pickups in the middle of a volley, and then undoes it.</summary>
    [Fact]
    public void The_gauge_follows_undo()
    {
        var board = new TestBoard("normal 90/booster 1/-, booster 1, -");
        TutorialHandler.DidShowBoosterTutorial2 = true;
        board.Shoot();
        board.Stage.Seconds(1);
        Assert.Equal(0.5f, board.Game.hud.Power.Amount);
        board.Game.UndoVolley();
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal(0, board.Game.hud.Power.Amount);
    }

    /// <summary>The offer comes after the second loss. The power balls last for one volley.</summary>
    [Fact]
    public void After_two_losses_a_level_offers_power_balls_for_a_video()
    {
        TestNetwork.Begin(board.Stage);
        // Starts the count of losses for this level, so the rounds of the loop see 0, 1 and 2
        // losses.
        FailRush.Init(Game.currentLevelIndex, GAME_MODE.NORMAL);
        for (int losses = 0; losses < 3; losses++)
        {
            Game.Release();
            Game.Init(Game.currentLevelData!);
            board.Stage.Seconds(0.2);
            board.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
            Assert.Equal(losses == 2, Game.hud.Power.Owner.Find("video")!.Active);
            FailRush.IncreaseFailCount();
        }
        foreach (var ball in Game.BallList) ball.SetBallType(BallType.LASER);
        Tap("btnPower"); // no ball can take the power, so the player mustn't watch a video for nothing
        Assert.True(Game.hud.Power.Owner.Find("video")!.Active);
        foreach (var ball in Game.BallList) ball.SetBallType(BallType.NORMAL);
        Tap("btnPower");
        // With ordinary balls the same tap works, and the volley played next uses the power up.
        Assert.Equal(BallType.BOOSTER, Game.BallList[0].Type);
        board.Play();
        Assert.Equal(BallType.NORMAL, Game.BallList[0].Type);
    }
}
