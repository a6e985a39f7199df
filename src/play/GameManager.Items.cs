using System.Numerics;

namespace Zephra;

/// <summary>The player's other actions: using helpers, undoing a volley, going on after a loss, and pausing.</summary>
public sealed partial class GameManager
{
    const int UndoPrice = 100;

    /// <summary>The value of an undo in the statistics, whatever it costs.</summary>
    const int UndoLogValue = 198;

    static readonly int[] revivalCosts = [120, 200, 300];

    ItemHandler[] items = [];

    /// <summary>
    /// The number of pauses that haven't ended yet. There can be several: a popup may open while another one is still closing.
    /// </summary>
    int pauses
    {
        get;
        set
        {
            field = value;
            Sound.IsMusicHushed = value > 0;
        }
    }

    /// <summary>Whether the level is paused, as it is below a popup: nothing moves, and no ball is launched.</summary>
    internal bool IsPaused => pauses > 0;

    /// <summary>
    /// Whether the screen counts the rubies that are earned in the level. Levels that play by themselves have no counter.
    /// </summary>
    public bool HasCoinCounter => OnCoinAnimation != null;

    /// <summary>Lets rubies fly from a block to the counter, which shows them when they arrive.</summary>
    public void AnimateCoin(Vector2 place) => OnCoinAnimation.Call(place, CoinBar.DrawAllCoinInstantly);

    public int GetRevivalCost() => revivalCosts[Math.Min(Play.revivalCount, revivalCosts.Length) - 1];

    // ---- Helpers, before a shot ----

    public void OnClickHammer() => UseItem(hammerHandler, "Hammer", 99, () =>
    {
        State = STATE.HAMMER;
        hammerHandler.Use();
        RemoveLowerLine();
        scoreHandler.Reset();
        CheckGameState(CheckDelaySeconds);
    });

    public void OnClickThunder() => UseItem(thunderHandler, "Thunder", 99, () =>
    {
        State = STATE.THUNDER;
        DecreaseLife(ThunderDamage);
        thunderHandler.Use();
        CheckGameState(Lightning.ShownSeconds);
    });

    public void OnClickLaser() => UseItem(laserBallHandler, "Laserball", 198, () =>
    {
        laserBallHandler.Use();
        OnUpdateCoin.Call();
    });

    public void OnClickDoubleBall() => UseItem(doubleBallHandler, "Doubleball", 99, () =>
    {
        doubleBallHandler.Use();
        AddTwins(BallList.Count);
        UpdateBallCount(BallList.Count);
    });

    /// <summary>
    /// Uses a helper: a free one, one that the player owns or, if there's none, one that has to be paid for. `logValue` is its fixed value
    /// in the statistics, whatever it costs.
    /// </summary>
    void UseItem(ItemHandler item, string logName, int logValue, Action use)
    {
        DisableLockTexts();
        if (item.IsLock && !Wallet.Owns(item.ShopID))
        {
            item.ShowLockText();
            return;
        }
        if (item.IsUse || tutorialHandler.IsTutorial || state != STATE.CAN_INPUT) return;
        if (!item.IsFree && !Pay(item.ShopID, item.Price))
        {
            OpenStore().Forget();
            return;
        }
        use();
        Play.isItemUsed = true;
        if (item.IsFree) CoffreyLogHelper.SendLog(COFFREY_WHERE.initlal, item.ShopID, isAD: false);
        else
        {
            PlayLogger.AddUsedItem(item.ShopID);
            AnalyticsHelper.LogEvent("Economy", "ON_PLAYING", logName, 1, logValue);
        }
        AppsFlyerLogger.SendEvent("Coffrey_Use");
    }

    /// <summary>
    /// Pays for a helper or an undo: with one that the player owns, or else with rubies. Returns false if the player can't.
    /// </summary>
    bool Pay(string shopID, int price)
    {
        if (!GameMode.Current.IsForReal) return true;
        bool isForCoins = !Wallet.Owns(shopID);
        if (!Goods.Use(shopID, price, COFFREY_WHERE.playscene, shopID)) return false;
        if (isForCoins) OnUpdateCoin.Call();
        return true;
    }

    async Task OpenStore()
    {
        await StorePopup.Open(lacksCoins: true);
        OnUpdateCoin.Call();
    }

    void DisableLockTexts()
    {
        foreach (var item in items) item.DisableLockText();
    }

    void HideTutorialArrows()
    {
        foreach (var item in items) item.HideTutorial();
    }

    /// <summary>Adds copies of the first balls in the list, as many as `count` says.</summary>
    void AddTwins(int count)
    {
        for (int i = 0; i < count; i++) AddBall(BallType.NORMAL, endPoint).SetBallType(BallList[i].Type);
    }

    // ---- Undo, while balls fly ----

    public bool CanUndo => state != STATE.UNDO && moveballCount > 0;

    public void OnClickUndo()
    {
        if (!CanUndo || IsPaused) return;
        if (!Pay("undo", UndoPrice))
        {
            OpenStoreInFlight().Forget();
            return;
        }
        UndoVolley();
        AnalyticsHelper.LogEvent("Economy", "ON_PLAYING", "Undo", 1, UndoLogValue);
        AppsFlyerLogger.SendEvent("Coffrey_Use");
    }

    async Task OpenStoreInFlight()
    {
        OnPauseGame();
        try
        {
            await OpenStore();
        }
        finally
        {
            OnResumeGame();
        }
    }

    /// <summary>Takes the volley back: the board is again as it was before the shot.</summary>
    public void UndoVolley()
    {
        State = STATE.UNDO;
        Play.turnCount--;
        endPoint = prevEndPoint;
        shooterHandler.Init(endPoint);
        UpdateBallCount(returnedballCount);
        ReleaseBallItems();
        foreach (var block in Blocks)
        {
            if (block is not { PrevLife: > 0 }) continue;
            if (block.IsRemove)
            {
                if (block.Height < VisibleHeight) block.Show();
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
        Play.isItemUsed = true;
    }

    // ---- Pause ----

    public void OnPauseGame()
    {
        if (pauses++ > 0) return;
        HoldTurn();
        foreach (var ball in BallList.Concat(CopyBallList)) ball.Pause();
        foreach (var block in Blocks) block?.PauseAnimation();
        stopBallHandler.Pause();
        fastForwardHandler.Pause();
    }

    public void OnResumeGame()
    {
        if (!IsPaused || --pauses > 0) return;
        ReleaseTurn();
        foreach (var ball in BallList.Concat(CopyBallList)) ball.Resume();
        foreach (var block in Blocks)
            if (block is { IsRemove: false }) block.PlayAnimation();
        stopBallHandler.Resume();
        fastForwardHandler.Resume();
    }
}
