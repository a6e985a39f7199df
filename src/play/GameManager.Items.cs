using System.Numerics;

namespace Zephra;

/// What the player does besides aiming: items, undo, going on after a loss, pause.
public sealed partial class GameManager
{
    static readonly int[] revivalCosts = [120, 200, 300];

    /// Nothing moves, and no ball leaves, while a popup covers the board.
    bool isPaused;

    /// Raised when coins may have been spent.
    void UpdateCoin() => OnUpdateCoin?.Invoke();

    /// Somebody shows what the player earns here. Nobody does when levels play by themselves.
    public bool HasCoinCounter => OnCoinAnimation != null;

    /// A block has paid coins: they fly to the counter, which then shows them.
    public void AnimateCoin(Vector2 place) => OnCoinAnimation?.Invoke(place, UpdateCoin);

    public int GetRevivalCost() => revivalCosts[Math.Min(revivalCount, revivalCosts.Length) - 1];

    void DisableLockTexts() { }

    void HideTutorialArrows() { }

    /// Extra balls of the same kinds as the first ones.
    void AddTwins(int count)
    {
        for (int i = 0; i < count; i++)
        {
            var ball = AddBall(BallType.NORMAL, endPoint);
            ball.SetBallType(BallList[i].Type);
            ball.ChangeOriginType(BallList[i].OriginType);
            ball.SetSprite();
        }
    }

    /// Takes the volley back: the board is as it was at the shot.
    public void UndoVolley()
    {
        State = STATE.UNDO;
        turnCount--;
        endPoint = prevEndPoint;
        foreach (var item in ballItems) Pool.Abandon(item.Owner);
        ballItems.Clear();
        foreach (var block in Blocks)
        {
            if (block is not { PrevLife: > 0 }) continue;
            if (block.IsRemove)
            {
                if (block.Height < VisibleHeight) block.SetTransparent(false);
                block.PlayAnimation();
                brokenBlocks.Remove(block);
            }
            block.Undo();
            AddRemoveBlocks(block);
        }
        StopAllBall();
        boosterHandler.Undo();
        scoreHandler.Undo();
        SetBlockBG(true);
        isItemUsed = true;
    }

    public void OnPauseGame()
    {
        foreach (var ball in BallList.Concat(copyBallList)) ball.Pause();
        foreach (var block in Blocks) block?.PauseAnimation();
        stopBallHandler.Pause();
        fastForwardHandler.Pause();
        isPaused = true;
    }

    public void OnResumeGame()
    {
        foreach (var ball in BallList.Concat(copyBallList)) ball.Resume();
        foreach (var block in Blocks)
            if (block is { IsRemove: false }) block.PlayAnimation();
        stopBallHandler.Resume();
        fastForwardHandler.Resume();
        isPaused = false;
    }
}
