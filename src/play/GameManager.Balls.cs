using System.Numerics;

namespace Zephra;

/// <summary>The balls: the shot, their way back, and balls that are created in flight.</summary>
public sealed partial class GameManager
{
    /// <summary>The number of waiting balls that are visible at the launch point.</summary>
    const int VisibleAtRest = 2;

    /// <summary>The time between two balls that are called back after the last hit.</summary>
    const float SailIntervalSeconds = 0.03f;

    /// <summary>The longest time between the first and the last of these balls.</summary>
    const float SailSpreadSeconds = 0.6f;

    /// <summary>The level's balls, in the order in which they're launched.</summary>
    public List<Ball> BallList { get; } = [];

    /// <summary>Balls that were created in this volley and last only until it ends.</summary>
    public List<Ball> CopyBallList { get; } = [];

    /// <summary>Extra balls that were picked up in this volley. They join the others when it ends.</summary>
    readonly List<BallItem> ballItems = [];

    Vector2 endPoint, prevEndPoint;

    /// <summary>The number of the level's balls that were launched and aren't back yet.</summary>
    public int moveballCount { get; private set; }
    public int returnedballCount { get; private set; }
    public int copyBallCount => CopyBallList.Count;
    public int itemBallCount { get; private set; }
    public int videoBallCount { get; private set; }

    /// <summary>The number of hits on blocks since the last shot. It's only counted while the solver plays.</summary>
    public int collisionCount { get; private set; }
    public int baseBallCount { get; private set; }

    public string BallSpriteName { get; set; } = "obj_ball";

    /// <summary>
    /// The sprite of the pieces into which blocks break, or null if the ball's skin has no such sprite: the pieces are then of cardboard.
    /// </summary>
    public Sprite? BlockParticleSprite { get; set; }

    /// <summary>The launch point of the next volley.</summary>
    public Vector2 EndPoint => endPoint;

    /// <summary>Whether the launch point of the next volley is known. Usually it's where the first ball has landed.</summary>
    public bool HasEndPoint { get; private set; }

    public int BoosterBallCount { get; private set; }

    // ---- Start ----

    void CreateBalls(LevelData level)
    {
        HasEndPoint = false;
        baseBallCount = Math.Max(1, GameMode.Current.GetBallCount(level));
        endPoint = prevEndPoint = ballParent.WorldPosition;
        CheckBoosterBall();
        for (int i = 0; i < baseBallCount; i++) AddBall(BallType.NORMAL, endPoint);
        for (int i = 0; i < Math.Min(VisibleAtRest, BallList.Count); i++) BallList[i].SetVisible(true);
    }

    /// <summary>Creates the balls of the chosen boosters. They come before all others, as every volley begins with them.</summary>
    void CheckBoosterBall()
    {
        BoosterBallCount = Play.Boosters.Sum(booster => booster.Value);
        foreach (var booster in Play.Boosters)
            if (booster.Ball is { } type) CreateBoosterBall(type, booster.Value);
    }

    public void CreateBoosterBall(BallType type, int count)
    {
        for (int i = 0; i < count; i++) AddBall(type, endPoint);
    }

    Ball AddBall(BallType type, Vector2 place)
    {
        var ball = Pool.GetItem<Ball>("Ball", ballParent);
        ball.Init(type);
        ball.Owner.WorldPosition = place;
        BallList.Add(ball);
        return ball;
    }

    void ReleaseBalls()
    {
        ReleaseBallItems();
        foreach (var ball in BallList.Concat(CopyBallList)) Release(ball);
        BallList.Clear();
        CopyBallList.Clear();
    }

    static void Release(Ball ball)
    {
        ball.Init(BallType.NORMAL);
        Pool.Abandon(ball.Owner);
    }

    void ReleaseBallItems()
    {
        foreach (var item in ballItems) Pool.Abandon(item.Owner);
        ballItems.Clear();
    }

    /// <summary>Gives the balls the skin that the player has chosen, or the one that is being tried out.</summary>
    public void MakeBallParticleInfo()
    {
        var record = Root.Data.gameData.record;
        BallSpriteName = BallSkins.InUse;
        record.ballParticleName = Root.Data.starQuest.FindBallBySpriteName(BallSpriteName)?.particleName;
        BlockParticleSprite = string.IsNullOrEmpty(record.ballParticleName) ? null : Sprites.Find(record.ballParticleName);
    }

    // ---- The shot ----

    public void ShootBall(Vector2 target) => Shoot(GetDirection(target));

    void Shoot(Vector2 direction)
    {
        State = STATE.MOVE_BALL;
        Button.MarkAllAsNew(); // undo and recall come to where the helpers were
        HasEndPoint = false;
        collisionCount = 0;
        SetUndoData();
        moveBallTask = RunInSteps(CoMoveBall(direction));
        guideLine.Release();
        HideTutorialArrows();
    }

    public void SetCollisionCount()
    {
        if (SolverManager.IsActive) collisionCount++;
    }

    void SetUndoData()
    {
        foreach (var block in Blocks) block?.SetUndoData();
        prevEndPoint = endPoint;
        boosterHandler.SetUndoData();
        scoreHandler.SetUndoData();
    }

    // ---- Landing ----

    /// <summary>Whether the ball bounces off the ground, as a bubble ball does once in a volley.</summary>
    public bool CheckBubbleBall(Ball ball) => ball is { IsCopyBall: false, Type: BallType.BUBBLE };

    public void ApplyBubbleBall(Ball ball) => ball.SetBallType(BallType.BUBBLE_USED);

    /// <summary>Called when a ball has reached the ground or, with `recall`, when a flying ball is called back.</summary>
    public void StopBall(Ball ball, bool recall = false)
    {
        if (ball.IsCopyBall) StopCopyBall(ball, recall);
        else StopBasicBall(ball, recall);
    }

    void StopBasicBall(Ball ball, bool recall)
    {
        if (recall) ball.StopInPlace();
        else ball.Stop();
        if (!recall && !HasEndPoint && BallList.Count > 1)
        {
            FixEndPoint(ball);
            return;
        }
        ball.MoveToEndPoint(endPoint, ball =>
        {
            moveballCount--;
            if (++returnedballCount > VisibleAtRest) ball.SetVisible(false);
            UpdateBallCount(returnedballCount);
            EndTurnIfAllBack();
        });
    }

    /// <summary>Makes the position of the first ball that has landed the launch point of the next volley.</summary>
    void FixEndPoint(Ball ball)
    {
        moveballCount--;
        returnedballCount++;
        ball.Owner.WorldPosition = endPoint =
            new(Math.Clamp(ball.Position.X, -Board.LaunchRange, Board.LaunchRange), ballParent.WorldPosition.Y);
        HasEndPoint = true;
        UpdateBallCount(returnedballCount);
        shooterHandler.Init(endPoint);
        EndTurnIfAllBack();
    }

    void StopCopyBall(Ball ball, bool recall)
    {
        if (!recall)
        {
            RemoveCopyBall(ball);
            return;
        }
        ball.StopInPlace();
        ball.MoveToEndPoint(endPoint, RemoveCopyBall);
    }

    void RemoveCopyBall(Ball ball)
    {
        if (!CopyBallList.Remove(ball)) return;
        Release(ball);
        EndTurnIfAllBack();
    }

    /// <summary>Whether all balls have been launched and are back.</summary>
    public bool IsVolleyBack => moveballCount < 1 && copyBallCount < 1 && moveBallTask == null;

    void EndTurnIfAllBack()
    {
        bool isEnding = stopBallTask is { IsDone: false };
        if (IsVolleyBack && !isEnding) stopBallTask = RunInSteps(CoStopBall());
    }

    /// <summary>Calls all balls back. The launch point stays where it is.</summary>
    public void StopAllBall()
    {
        bool isUndo = state == STATE.UNDO;
        if (state == STATE.STOPBALL || IsVolleyBack && !isUndo) return;
        if (!isUndo) State = STATE.STOPBALL;
        HasEndPoint = true;
        stopBallHandler.Stop();
        moveBallTask?.Stop();
        moveBallTask = null;
        foreach (var ball in BallList)
        {
            if (ball.IsMove) StopBall(ball, recall: true);
            else ball.MoveToEndPoint(endPoint);
        }
        for (int i = CopyBallList.Count - 1; i >= 0; i--) StopBall(CopyBallList[i], recall: true);
        EndTurnIfAllBack();
    }

    /// <summary>Calls the flying balls back one after another. Used when no block is left to break.</summary>
    public void CallBallsHome()
    {
        Ball[] flying = [.. BallList.Concat(CopyBallList).Where(ball => ball.IsMove)];
        StopAllBall();
        float apart = Math.Min(SailIntervalSeconds, SailSpreadSeconds / Math.Max(1, flying.Length));
        for (int i = 0; i < flying.Length; i++) flying[i].SailToEndPoint(endPoint, i * apart);
    }

    // ---- Additional balls ----

    Ball AddCopyBall()
    {
        var copy = Pool.GetItem<Ball>("Ball", ballParent);
        CopyBallList.Add(copy);
        return copy;
    }

    /// <summary>
    /// Copies a ball that has flown through a copy token, once in a volley. Copies aren't copied again, but the pieces of a trio ball are.
    /// </summary>
    public void CreateCopyBall(Ball source)
    {
        bool isPiece = source.Type == BallType.TRIOBALL_PIECE && Array.Exists(Play.Boosters, booster => booster.Ball == BallType.TRIOBALL);
        if (source.UseCopy || source.IsCopyBall && !isPiece) return;
        AddCopyBall().Copy(source);
        source.UseCopy = true;
    }

    public void CreateTrioBallPiece(Ball source)
    {
        AddCopyBall().TrioBallCopy(source, -1);
        AddCopyBall().TrioBallCopy(source, 1);
    }

    public void CreateBallItem(Vector2 place)
    {
        var item = Pool.GetItem<BallItem>("BallItem", ballParent);
        item.Init();
        item.Owner.WorldPosition = place;
        item.Owner.Scale = new(BlockScale);
        item.MoveAndChange(endPoint);
        ballItems.Add(item);
    }

    void AddBonusBall()
    {
        foreach (var item in ballItems)
        {
            var ball = AddBall(BallType.NORMAL, item.Owner.WorldPosition);
            ball.SetVisible(true);
            ball.MoveToEndPoint(endPoint, ball => ball.SetVisible(false));
            Pool.Abandon(item.Owner);
            itemBallCount++;
        }
        ballItems.Clear();
    }

    // ---- The number beside the launch point ----

    public void UpdateBallCount(int count)
    {
        int doubled = Math.Max(0, doubleBallHandler.BallCount - videoBallCount - BoosterBallCount);
        int bonus = Math.Max(0, count - doubled - baseBallCount - itemBallCount);
        OnUpdateBallCount.Call(count - bonus, bonus);
        ballText.Text = bonus > 0 ? $"×{count - bonus}+{bonus}" : $"×{count}";
        float gap = bonus > 0 ? 0.3f : count > 99 ? 0.07f : 0;
        bool isNearWall = endPoint.X >= 0.85f * Board.LaunchRange - 2 * gap;
        ballText.Owner.WorldPosition = endPoint + new Vector2(isNearWall ? -0.5f - gap : 0.5f + gap, -0.02f);
    }
}
