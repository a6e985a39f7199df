/*
 * Checks that a volley can be taken back for rubies, what this costs, and what happens if the
 * player has too few. Each test sets Coins, shoots on the shared board and clicks undo while the
 * balls fly or fly back. It then compares board, starting place, turn count, balls and balance. An
 * undo costs 100.
 */
namespace Zephra.Game.Tests;

public sealed class UndoTests
{
    const string Rows = "-, normal 1, - / normal 9, balladd 1, normal 9";

    /// <summary>
    /// xUnit creates the class anew for each test, so no test sees the board of another.
    /// </summary>
    readonly TestBoard board = new(Rows, balls: 3);

    GameManager Game => board.Game;

    /// <summary>
    /// The balance in the wallet. The setter loads it as JSON, so 150 becomes the array ["coin",
    /// 150].
    /// </summary>
    static int Coins
    {
        get => Wallet.GetItemCount("coin");
        set => Wallet.LoadFromJson($"""["coin", {value}]""");
    }

    [Fact]
    public void A_volley_can_be_taken_back_for_rubies()
    {
        Coins = 150;
        var start = Game.EndPoint;
        // Slightly aslant, so that the balls come back to another place than they left from.
        board.Shoot(new(0.03f, 1));
        board.Stage.Until(() => Game.HasEndPoint);
        Assert.NotEqual((Rows, start), (board.Rows, Game.EndPoint));
        Game.OnClickUndo();
        // The second click must not charge again: 150 - 100 = 50 are left.
        Game.OnClickUndo();
        board.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal((Rows, start, 0, 3, 50), (board.Rows, Game.EndPoint, Game.Play.turnCount, Game.BallList.Count, Coins));
    }

    /// <summary>A player who wants more stars can try again, also while the balls fly back.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Even_the_volley_that_wins_can_be_taken_back(bool isCalledHome)
    {
        Coins = 150;
        board.Shoot();
        board.Stage.Seconds(0.2);
        // Breaks all that has to be broken while the balls still fly, which wins the level. The
        // array is a copy, since removing changes the list.
        foreach (var block in Game.RemoveBlocks.ToArray()) block.RemoveBlock(true);
        board.Stage.Seconds(0.6);
        if (isCalledHome)
        {
            Game.CallBallsHome();
            Game.OnClickUndo(); // the button is just leaving, so the test calls its method
        }
        else board.Stage.Tap(Game.hud.Undo.Owner);
        board.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal((Rows, 0, 3, 50), (board.Rows, Game.Play.turnCount, Game.BallList.Count, Coins));
    }

    [Fact]
    public void Without_rubies_all_waits_for_the_shop()
    {
        // One less than an undo costs.
        Coins = 99;
        // Before the first shot there is nothing to take back, so not even the shop opens.
        Game.OnClickUndo();
        Assert.Null(PopupManager.CurrentPopup);
        board.Shoot();
        board.Stage.Seconds(0.2);
        Game.OnClickUndo();
        var place = Game.BallList[0].Position;
        board.Stage.Seconds(1);
        // Behind the open shop the ball stands still for the whole second, and nothing is charged.
        Assert.Equal((nameof(StorePopup), place, 99), (PopupManager.CurrentPopup?.GetName(), Game.BallList[0].Position, Coins));
        PopupManager.CloseImmediate();
        board.Stage.Seconds(0.1);
        Assert.NotEqual(place, Game.BallList[0].Position);
        // Closing the shop without buying lets the same volley go on.
        Assert.Equal(GameManager.STATE.MOVE_BALL, Game.State);
    }
}
