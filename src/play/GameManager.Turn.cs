using System.Numerics;

namespace Zephra;

/// <summary>
/// The routines of a level. They run in physics steps, so that a level with the same random seed plays the same at any frame rate. Fast
/// forward runs more steps per frame.
/// </summary>
public sealed partial class GameManager
{
    /// <summary>Balls are launched in groups. These are the physics steps between two balls of a group, and between two groups.</summary>
    const int LaunchSteps = 3, GroupSteps = 4;

    const int GiftBalls = 5;

    const float CheckDelaySeconds = 0.5f;

    /// <summary>The share of a block's life that thunder takes.</summary>
    const float ThunderDamage = 0.3f;

    Routine? moveBallTask, stopBallTask, checkTask;

    /// <summary>Returns the random size of the next group of balls: two or three.</summary>
    int NextGroup() => Random.Next(2, 4);

    IEnumerator<Wait> CoMoveBall(Vector2 direction)
    {
        Play.turnCount++;
        warningHandler.Close();
        hammerHandler.StopGlowAnimation();
        stopBallHandler.StartTime();
        if (tutorialHandler.IsTutorial) tutorialHandler.HideTutorial();

        // With the double ball, each ball has a twin in the second half of the list, which is shot in the mirrored direction.
        bool isDouble = doubleBallHandler.IsUse;
        int together = isDouble ? 2 : 1, count = BallList.Count / together, groupEnd = together * NextGroup();
        for (int i = 0; i < count; i++)
        {
            BallList[i].Move(direction);
            if (isDouble) BallList[i + count].Move(direction with { X = -direction.X });
            moveballCount += together;
            if (!HasEndPoint) shooterHandler.Kick();
            // A group ends when enough balls are in flight. If a ball is back already, the group gets longer.
            bool isGroupEnd = moveballCount >= groupEnd;
            if (isGroupEnd) groupEnd = moveballCount + together * NextGroup();
            for (int step = isGroupEnd ? GroupSteps : LaunchSteps; step > 0; step--)
                do yield return Wait.Step;
                while (IsPaused);
        }
        if (GameMode.Current.IsWatched) fastForwardHandler.StartFastForword();
        boosterHandler.ReleaseBoosterBallEffect();
        moveBallTask = null;
        EndTurnIfAllBack();
    }

    IEnumerator<Wait> CoStopBall()
    {
        while (TurnLock) yield return Wait.Step;
        bool isUndo = state == STATE.UNDO;
        if (BoosterBallCount > 0) SortBallBooster();
        DestroyBrokenBlocks();
        shooterHandler.Init(endPoint);
        moveballCount = returnedballCount = 0;
        Button.MarkAllAsNew(); // the helpers come back to where undo and recall were
        fastForwardHandler.ReleaseFastForward();
        if (isUndo) SetUndoBallBooster();
        else
        {
            CountBroken();
            ReleaseVolley();
        }
        AddBonusBall();
        UpdateBallCount(BallList.Count);
        if (!isUndo)
        {
            State = STATE.MOVE_BLOCK;
            while (MoveBlocks()) yield return Wait.Step;
        }
        AddNextLine();
        foreach (var ball in BallList) ball.UseCopy = false;
        if (tutorialHandler.IsTutorial) tutorialHandler.NextTutorial();
        scoreHandler.UpdateScoreAfterTurnEnd(Play.turnCount);
        joystickHandler.Reset();
        stopBallHandler.Stop();
        CheckGameState(CheckDelaySeconds);
    }

    void CountBroken()
    {
        if (Play.turnCount == 1) Play.firstShot = scoreHandler.RemoveBlockCount;
        Play.removeCount = Math.Max(Play.removeCount, scoreHandler.RemoveBlockCount);
    }

    /// <summary>Ends the special powers of the volley.</summary>
    void ReleaseVolley()
    {
        foreach (var ball in BallList) ball.SetBallType(ball.OriginType);
        boosterHandler.ReleaseBooster();
        thunderHandler.Release();
        scoreHandler.Reset();
        laserBallHandler.ReleaseLaser();
        if (!doubleBallHandler.IsUse) return;
        int shown = 0;
        for (int i = 0; i < doubleBallHandler.BallCount; i++)
        {
            var ball = BallList[^1];
            if (ball.IsShow) shown++;
            BallList.RemoveAt(BallList.Count - 1);
            Release(ball);
        }
        doubleBallHandler.Release();
        for (int i = 0; i < Math.Min(shown, BallList.Count); i++) BallList[i].SetVisible(true);
    }

    /// <summary>Called when balls of boosters are waiting: shows only the first ball, as the others may have other powers.</summary>
    void SortBallBooster()
    {
        for (int i = 0; i < BallList.Count; i++) BallList[i].SetVisible(i == 0);
    }

    void SetUndoBallBooster()
    {
        foreach (var ball in BallList)
        {
            if (ball.Type == BallType.TRIOBALL_PIECE) ball.SetBallType(BallType.TRIOBALL);
            else if (ball.Type == BallType.BUBBLE_USED) ball.SetBallType(BallType.BUBBLE);
        }
    }

    // ---- Winning and losing ----

    /// <summary>Whether all blocks to break are broken, even if balls are still flying.</summary>
    public bool IsNothingLeft => RemoveBlocks.TrueForAll(block => block.IsRemove);

    /// <summary>Whether the level is won, even if balls are still flying. The endless mode is never won.</summary>
    public bool IsWon => IsNothingLeft && !GameMode.Current.IsEndless;

    /// <summary>Whether the level is won or lost, even if something is still moving.</summary>
    public bool IsDecided => !GameMode.Current.IsEndless && !BlocksLeft.Any() || HasBlockOnGround;

    bool HasBlockOnGround => RemoveBlocks.Exists(block => block.Height <= GAMEOVER_HEIGHT);

    /// <summary>Ends the level or gives the turn to the player, after a delay in seconds. A later call replaces an earlier one.</summary>
    public void CheckGameState(float delay)
    {
        checkTask?.Stop();
        checkTask = RunInSteps(CoCheckGameState(delay));
    }

    /// <summary>Ends the level as lost. The solver calls this when it can't go on.</summary>
    public void GiveUp() => OnGameResult.Call(false, 0);

    IEnumerator<Wait> CoCheckGameState(float delay)
    {
        while (TurnLock) yield return Wait.Step;
        DestroyBrokenBlocks();
        yield return Wait.Seconds(delay);
        warningHandler.Close();
        hammerHandler.StopGlowAnimation();
        if (EndIfDecided()) yield break;
        if (RemoveBlocks.Exists(block => block.Height <= WARNING_HEIGHT)) ShowWarning();
        if (RemoveBlocks.TrueForAll(block => block.Height >= VisibleHeight) && (GameMode.Current.IsEndless || CanRowsMove))
        {
            if (GameMode.Current.IsEndless) scoreHandler.UpdateScoreAfterTurnEnd(++Play.turnCount);
            RunInSteps(CoMoveBlocksByHammer());
            yield break;
        }
        State = STATE.CAN_INPUT;
        if (boosterHandler.HasBooster) tutorialHandler.CheckBooster2Tutorial();
        GameMode.Current.OnTurn(this);
    }

    /// <summary>Ends a level that is won or lost. Returns false if it goes on.</summary>
    public bool EndIfDecided()
    {
        if (state is STATE.GAMECLEAR or STATE.GAMEOVER) return true;
        if (IsWon)
        {
            State = STATE.GAMECLEAR;
            OnGameResult.Call(true, scoreHandler.starCount);
            return true;
        }
        if (!HasBlockOnGround) return false;
        State = STATE.GAMEOVER;
        OnGameResult.Call(GameMode.Current is ClassicMode { IsNewRecord: true }, 0);
        return true;
    }

    void ShowWarning()
    {
        KzSoundHelper.PlayOnce("warning");
        warningHandler.Show(Width);
        Play.warningCount++;
        if (ShowHammerGlow()) hammerHandler.ShowGlowAnimation();
    }

    /// <summary>Moves the rows down without a shot, because no block is in view.</summary>
    IEnumerator<Wait> CoMoveBlocksByHammer()
    {
        State = STATE.MOVE_BLOCK;
        while (MoveBlocks()) yield return Wait.Step;
        AddNextLine();
        CheckGameState(CheckDelaySeconds);
    }

    // ---- Gifts at the start and help during the level, both before the next shot ----

    IEnumerator<Wait> CoUsePreItem(StartGifts gifts)
    {
        yield return Wait.Step;
        while (PopupManager.CurrentPopup != null || PopupManager.IsChanging || tutorialHandler.NeedToWaitTutorialCloseForPreItem)
            yield return Wait.Step;
        State = STATE.PREITEM;
        yield return Wait.Seconds(0.5);
        if (gifts.HasBalls)
        {
            for (int i = 0; i < GiftBalls; i++) AddBall(BallType.NORMAL, endPoint);
            UpdateBallCount(BallList.Count);
            yield return Wait.Step;
        }
        if (gifts.HasRocket) yield return Wait.For(RunInSteps(MakeRandomBlock()));
        if (gifts.HasThunder)
        {
            thunderHandler.ShowThunder(1.3f);
            DecreaseLife(ThunderDamage);
            yield return Wait.Seconds(Lightning.ShownSeconds);
        }
        if (BoosterBallCount > 0)
        {
            readyBoosterEffectHandler.ShowBallBoosterEffect(Play.Boosters, shooterHandler.GetShooterPosition());
            yield return Wait.Seconds(1);
        }
        if (Array.Exists(Play.Boosters, booster => booster.Name == ReadyBooster.RemoveGhost))
        {
            readyBoosterEffectHandler.ShowRemoveGhostEffect(1.3f);
            RemoveGhostBlock();
            yield return Wait.Seconds(1.1);
        }
        CheckGameState(CheckDelaySeconds);
    }

    /// <summary>Continues a lost level: moves the rows up. Before that, thunder and power balls may help the player.</summary>
    public void Revival(int rows, bool useThunder, bool usePowerBalls) => RunInSteps(CoRevival(rows, useThunder, usePowerBalls));

    IEnumerator<Wait> CoRevival(int rows, bool useThunder, bool usePowerBalls)
    {
        State = STATE.REVIVAL;
        if (useThunder)
        {
            thunderHandler.ShowThunder(1);
            DecreaseLife(ThunderDamage);
            yield return Wait.Seconds(Lightning.ShownSeconds);
        }
        if (usePowerBalls)
        {
            boosterHandler.UseBooster();
            yield return Wait.Seconds(0.1);
        }
        ShowEffect("TimeSlip", new(0, Board.Ground));
        MoveLineUp(rows);
        yield return Wait.Seconds(0.5);
        ChangeFixedBlocksWhenReachedMaxHeight();
        SetBlockBG(true);
        CheckGameState(CheckDelaySeconds);
    }

    /// <summary>Gives the player the helper won by watching a video: "rocket" or "laser".</summary>
    public void GetVideoItem(string reward) => HoldTurn(CoGetVideoItem(reward));

    IEnumerator<Wait> CoGetVideoItem(string reward)
    {
        State = STATE.VIDEOITEM;
        if (reward == "rocket") yield return Wait.For(RunInSteps(MakeRandomBlock()));
        if (reward == "laser")
        {
            videoBallCount = LaserBallHandler.VideoBalls;
            AddTwins(videoBallCount);
            laserBallHandler.UseVideoItem();
            UpdateBallCount(BallList.Count);
        }
        CheckGameState(CheckDelaySeconds);
    }

    /// <summary>Lets the rocket turn a random block into a firecracker.</summary>
    IEnumerator<Wait> MakeRandomBlock()
    {
        var targets = RocketTargets();
        if (targets.Count == 0) yield break;
        var target = targets[Random.Next(targets.Count)];
        var rocket = Pool.GetItem<RocketGetEffect>("RocketGetEffect", effectParent);
        var flight = rocket.Play(target.Position);
        yield return Wait.Until(() => flight.HasEnded);
        ChangeToRandomBombBlock(target);
        yield return Wait.Seconds(0.5);
        Pool.Abandon(rocket.Owner);
    }
}
