using System.Numerics;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// An automatic player that plays like a person: it tries several shots on the board, two of them straight at the most urgent blocks, and
/// takes each of them back. Then it shoots the one after which the board looks best, but misses slightly. A beginner tries fewer shots and
/// misses by more.
/// </summary>
sealed class Player(GameManager game, int seed, bool isBeginner)
{
    /// <summary>The time that a person takes to aim.</summary>
    const int AimSeconds = 3;

    /// <summary>The time limit for a volley. After it, the player calls the balls back.</summary>
    public const int MaxVolleySeconds = 45;

    /// <summary>The angles of the flattest and the steepest shot, in degrees above the ground.</summary>
    const float Flattest = 8, Steepest = 90;

    readonly int aims = isBeginner ? 4 : 8;
    readonly float mostMiss = isBeginner ? 4 : 2;
    readonly Random random = new(seed);

    /// <summary>How many seconds a person would have played.</summary>
    public double Seconds { get; private set; }

    /// <summary>The number of volleys that were called back because they took too long.</summary>
    public int GivenUp { get; private set; }

    /// <summary>The number of volleys that damaged no block.</summary>
    public int Idle { get; private set; }

    /// <summary>The sum of the skill of all turns. <see cref="Match"/> explains skill.</summary>
    public double Skill { get; private set; }

    public void TakeTurn()
    {
        if (game.boosterHandler.HasBooster) game.boosterHandler.OnClickBooster();
        int life = game.GetTotalLife();
        var broken = new double[aims];
        var (best, least) = (Steepest, double.MaxValue);
        for (int i = 0; i < aims; i++)
        {
            float aim = i < 2 ? AtPressingBlock(i) : float.Lerp(Flattest, 180 - Flattest, (i - 2 + random.NextSingle()) / (aims - 2));
            game.HoldTurn();
            Shoot(aim);
            FastPlay.Until(HasSettled);
            broken[i] = life - game.GetTotalLife();
            double worry = Worry();
            if (worry < least)
            {
                least = worry;
                best = aim;
            }
            game.UndoVolley();
            game.ReleaseTurn();
            FastPlay.UntilTurn();
        }
        Array.Sort(broken);
        if (broken[^1] > 0) Skill += 1 - broken[aims / 2] / broken[^1];

        int volley = Shoot(best + (random.NextSingle() + random.NextSingle() - 1) * mostMiss);
        if (volley >= MaxVolleySeconds) GivenUp++;
        if (game.GetTotalLife() == life) Idle++;
        Seconds += AimSeconds + volley + FastPlay.UntilTurn();
    }

    /// <summary>
    /// Shoots, waits until all balls are back, and calls them back at the time limit. Returns how many seconds the volley has taken.
    /// </summary>
    public int Shoot(float degrees)
    {
        game.ShootBall(game.EndPoint + (Vector2)Vec.Unit(degrees));
        int seconds = FastPlay.Until(() => game.IsVolleyBack, MaxVolleySeconds);
        game.StopAllBall();
        return seconds;
    }

    /// <summary>Whether the volley is back, and nothing but this player keeps the turn from ending.</summary>
    bool HasSettled()
    {
        game.ReleaseTurn();
        bool isHeld = game.TurnLock;
        game.HoldTurn();
        return game.IsVolleyBack && !isHeld;
    }

    /// <summary>Returns the angle of a shot at the lowest block that can be hit, or at the second lowest one.</summary>
    float AtPressingBlock(int rank)
    {
        var open = game.RemoveBlocks.Where(block => block is { IsRemove: false, IsOpen: true } && block.Height < game.VisibleHeight);
        var target = open.OrderBy(block => block.Height).ThenByDescending(block => block.Life).ElementAtOrDefault(rank);
        if (target == null) return Steepest;
        var way = target.Position - game.EndPoint;
        return MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
    }

    /// <summary>
    /// Returns how bad the board looks. Each block that is left counts, most of all in the low rows. Collected tokens make the board
    /// better.
    /// </summary>
    double Worry()
    {
        double worry = 0;
        foreach (var block in game.Blocks)
        {
            if (block is { IsRemove: true }) worry -= WorthTaking(block.TT);
            if (block is not { IsRemove: false } || !GameManager.IsBlockToRemove(block)) continue;
            int row = block.IsFixed ? block.Height : block.Height - 1;
            double near = row <= GameManager.GAMEOVER_HEIGHT ? 1000 : 1 + 12.0 / (row * row);
            worry += (block.Life + 4) * (block is LockBlock { IsOpen: false } ? 1.5 : 1) * near;
        }
        return worry;
    }

    static int WorthTaking(TileType token) => token switch
    {
        TileType.BOOSTER => 60,
        TileType.BALLADD3 => 45,
        TileType.BALLADD2 => 30,
        TileType.BALLADD => 15,
        _ => 0,
    };
}
