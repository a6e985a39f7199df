/*
 * Plays random levels in one run of the game until the wanted number of volleys is reached or a
 * fault is noted. PlayLevel picks a revival, a helper or a volley for each turn, and all three end
 * in FinishTurn, which either leaves the level midway or runs to the next turn and checks balls
 * and blocks. Faults come from the log, from these checks and from timeouts, and the first one
 * ends the run. An instance is good for one call of Play, which stops listening to the log when it
 * returns.
 */
using System.Numerics;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// An automatic player that plays level after level with random actions. It shoots anywhere; during the volley, it may undo the shot, call
/// the balls back or pause. It uses all helpers, goes on after a loss, and leaves levels. Whatever it does, the board must be in order at
/// the end of each turn, and all pooled objects must be back in the pool after each level. The same seed gives the same actions.
/// </summary>
sealed class WildPlayer(int seed)
{
    /// <summary>
    /// Six times finer than the frames of FastPlay, so that actions can fall at more moments of a
    /// volley.
    /// </summary>
    const double FrameSeconds = 1 / 60.0;
    /// <summary>
    /// The volley limit must stay below the hang limit of FastPlay, or Until would throw instead of
    /// returning, and the balls would never be recalled.
    /// </summary>
    const int RevivalRows = 3, MaxVolleySeconds = 60;

    static readonly string[] boosters = ["trioball", "flameball", "bubbleball", "add5ball", "removeghost"],
        helpers = ["hammer", "laser", "doubleball", "thunder"];

    readonly Random random = new(seed);
    readonly List<string> deeds = [];
    /// <summary>
    /// Initializers run in this order, so faults only hears the log once the game is set up.
    /// </summary>
    readonly GameManager game = FastPlay.Begin(seed);
    readonly Faults faults = new();
    bool hasLeft;

    /// <summary>Returns a description of the first fault and of the actions before it, or null if there was no fault.</summary>
    public string? Play(int volleys)
    {
        using var noticing = faults;
        foreach (string item in helpers) Wallet.Gain(item, int.MaxValue, "soak");
        try
        {
            while (volleys > 0 && faults.First == null) volleys -= PlayLevel();
        }
        catch (TimeoutException e)
        {
            // The exception has skipped the release and the pool check of PlayLevel, so the hang
            // is reported alone.
            faults.Add(e.Message);
        }
        // The list only has the deeds of the last level, because PlayLevel clears it at its start.
        return faults.First == null ? null : $"{faults.First} after {string.Join(", ", deeds)}";
    }

    /// <summary>
    /// Each call takes a number from the random sequence, so adding, removing or reordering calls
    /// changes all later actions of a seed.
    /// </summary>
    bool Chance(double of) => random.NextDouble() < of;

    /// <summary>Plays one level. Returns the number of volleys.</summary>
    int PlayLevel()
    {
        PackData[] packs = [Root.Data.extreme, Root.Data.halloween, Root.Data.christmas];
        // The other three packs get about 10% each.
        var pack = Chance(0.7) ? Root.Data.pack : packs[random.Next(packs.Length)];
        int index = random.Next(pack.levelRecords.Count), volleys = 0;
        deeds.Clear();
        // Each booster comes along in one of ten levels; about 59% of the levels (0.9 to the power
        // of 5) start without any.
        string[] taken = [.. boosters.Where(_ => Chance(0.1))];
        Do(string.Join(" with ", [$"{pack.path} {index + 1}", .. taken]), () =>
            FastPlay.Start(pack[index], boosters: [.. taken.Select(ReadyBoosterManager.GetReadyBooster)]));
        for (hasLeft = false; faults.First == null && !hasLeft;)
        {
            // The chance only applies to a lost game: 30% end the level there, the others go on
            // with a revival. It's drawn anew after each loss.
            if (game.State == GameManager.STATE.GAMECLEAR || game.State == GameManager.STATE.GAMEOVER && Chance(0.3)) break;
            if (game.State == GameManager.STATE.GAMEOVER) GoOn();
            else if (Chance(0.2)) UseSomething();
            else
            {
                PlayVolley();
                volleys++;
            }
        }
        // The pool is counted after one more frame, so objects that return during it aren't
        // reported.
        game.Release();
        Loop.Frame(FrameSeconds);
        if (Pool.GetUsingItems() is [var first, ..] left) faults.Add($"{left.Count} objects aren't back in the pool, among them {first}");
        // This is 0 if the player left before the first shot; Play then simply starts another
        // level.
        return volleys;
    }

    void Do(string deed, Action act)
    {
        // The deed is noted before it's done, so that it's in the report even if it throws or
        // hangs.
        deeds.Add(deed);
        act();
    }

    void Undo()
    {
        // A shot may no longer be undoable when its turn comes. The deed is listed all the same.
        if (game.CanUndo) game.UndoVolley();
    }

    void GoOn()
    {
        Do("revival", () => game.Revival(RevivalRows, Chance(0.5), Chance(0.5)));
        FinishTurn();
    }

    void UseSomething()
    {
        switch (random.Next(7))
        {
            case 0: Do("hammer", game.OnClickHammer); break;
            case 1: Do("thunder", game.OnClickThunder); break;
            case 2: Do("laser", game.OnClickLaser); break;
            case 3: Do("double ball", game.OnClickDoubleBall); break;
            case 4: Do("power balls", game.boosterHandler.UseBooster); break;
            case 5: Do("rocket from video", () => game.GetVideoItem("rocket")); break;
            case 6: Do("laser from video", () => game.GetVideoItem("laser")); break;
        }
        // Not every action needs a volley: if the balls are back already, the wait in FinishTurn
        // returns without running a frame.
        FinishTurn();
    }

    void PlayVolley()
    {
        // Board copies the values into tuples, so the snapshot stays as it is while the blocks
        // change.
        var (turns, board) = (game.Play.turnCount, Board());
        float aim = 180 * random.NextSingle();
        Do($"shot at {aim:0.00}", () => game.ShootBall(game.EndPoint + (Vector2)Vec.Unit(aim)));
        // About 30% of the volleys are disturbed at least once, and 9% at least twice. The frames
        // in a deed count from the previous step, not from the shot.
        while (Chance(0.3))
        {
            int frames = random.Next(200);
            Wait(frames);
            switch (random.Next(3))
            {
                case 0: Do($"undo in frame {frames}", Undo); break;
                case 1: Do($"recall in frame {frames}", game.StopAllBall); break;
                case 2:
                    Do($"pause in frame {frames}", game.OnPauseGame);
                    Wait(20);
                    game.OnResumeGame();
                    break;
            }
        }
        FinishTurn();
        // An unchanged turn count is the sign that the volley was undone. The order of the blocks
        // must match too, but removed and missing ones count as equal. After leaving, the board
        // may still be moving, so it isn't compared.
        if (!hasLeft && game.Play.turnCount == turns && !Board().SequenceEqual(board))
            faults.Add("the board isn't what it was before the undone volley");
    }

    (TileType, int, int, bool)[] Board() => [.. game.Blocks.Select(block =>
        block is { IsRemove: false } ? (block.TT, block.Life, block.Height, block.IsOpen) : default)];

    static void Wait(int frames)
    {
        for (int i = 0; i < frames; i++) Loop.Frame(FrameSeconds);
    }

    /// <summary>Plays the turn to its end, unless the player leaves the level during it.</summary>
    void FinishTurn()
    {
        // The assignment is intended: the field also ends the loop in PlayLevel. The checks are
        // skipped, since they only hold between turns.
        if (hasLeft = Chance(0.03))
        {
            Wait(random.Next(100));
            return;
        }
        // Until returns the limit itself only if the balls weren't back in time; otherwise the
        // result is at most 59.
        if (FastPlay.Until(() => game.IsVolleyBack, MaxVolleySeconds) == MaxVolleySeconds) Do("recall", game.StopAllBall);
        FastPlay.UntilTurn();
        CheckBalls();
        CheckBlocks();
    }

    void CheckBalls()
    {
        if (game.BallList.Find(ball => ball.IsMove) is { } flying) faults.Add($"a ball still flies at {flying.Position}");
        // More balls in use than listed means that one wasn't given back; fewer means that a
        // listed one was.
        int inUse = Pool.GetUsingItems("Ball").Count;
        if (inUse != game.BallList.Count) faults.Add($"{inUse} balls are in use, {game.BallList.Count} on the list");
        // Extra balls are fine, but the count must not fall below the base.
        if (game.BallList.Count < game.baseBallCount) faults.Add($"{game.BallList.Count} balls are left of {game.baseBallCount}");
    }

    void CheckBlocks()
    {
        var left = game.Blocks.OfType<CBlock>().Where(block => !block.IsRemove).ToHashSet();
        foreach (var block in left)
        {
            // Outside the grid there may be no slot; the cell check is then skipped, and the block
            // counts as uncovered.
            var slot = game.GetSlot(block.X, block.Height);
            string name = $"{block.TT} from {block.Owner.Name} in {block.X}/{block.Height}";
            if (!block.HasMoveRange && slot != null && slot.Block != block) faults.Add($"{name} isn't in its cell");
            // The comparison of heights binds first: with a visible height of 10, a block in row 9
            // must be shown and one in row 10 hidden.
            if (block.IsHide != block.Height >= game.VisibleHeight) faults.Add($"{name} is {(block.IsHide ? "hidden" : "visible")}");
            // This catches both a block that is missing from the list and one that is wrongly on
            // it.
            if (GameManager.IsBlockToRemove(block) != game.RemoveBlocks.Contains(block)) faults.Add($"{name} is miscounted");
            bool isCovered = slot?.MoveBlock is { IsRemove: false };
            // A block stops balls only if it's visible, no moving block covers its cell, and it
            // isn't one of these two types.
            bool isSolid = !block.IsHide && !isCovered && block.TT is not (TileType.GC or TileType.PORTALOUT);
            if (!block.HasMoveRange && block.Collider.Enabled != isSolid) faults.Add($"{name} is {(isSolid ? "no " : "an ")}obstacle");
            if (block.Life < 1 && block.TT != TileType.INFINITYFIXED) faults.Add($"{name} has life {block.Life}");
        }
        // The opposite direction: the loop above finds blocks that their cell doesn't know, this
        // one finds cells whose block isn't among those left.
        for (int row = 0; row < game.VisibleHeight; row++)
            for (int column = 0; column < game.Width; column++)
                if (game.GetSlot(column, row)!.Block is { IsRemove: false } block && !left.Contains(block))
                    faults.Add($"{block.TT} is in {column}/{row} and not on the board");
    }
}
