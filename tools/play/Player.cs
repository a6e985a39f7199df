using System.Numerics;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Plays as a fair player would: tries a few shots on the board and takes them back, two of them straight at the most pressing blocks; then
/// shoots the one after which the board looks best, and misses slightly. A beginner tries fewer and misses by more.
/// </summary>
sealed class Player(GameManager game, int seed, bool isBeginner)
{
    /// <summary>Seconds.</summary>
    const int ToAim = 3;

    /// <summary>Seconds until the player calls a volley back.</summary>
    public const int Patience = 45;

    /// <summary>Degrees above the ground.</summary>
    const float Flattest = 8, Steepest = 90;

    readonly int aims = isBeginner ? 4 : 8;
    readonly float mostMiss = isBeginner ? 4 : 2;
    readonly Random luck = new(seed);

    /// <summary>Seconds that a player would have spent.</summary>
    public double Seconds { get; private set; }

    /// <summary>Volleys that were called back because they went on for too long.</summary>
    public int GivenUp { get; private set; }

    /// <summary>Volleys that took no life from any block.</summary>
    public int Idle { get; private set; }

    /// <summary>The sum over all turns.</summary>
    public double Skill { get; private set; }

    public void TakeTurn()
    {
        if (game.boosterHandler.HasBooster) game.boosterHandler.OnClickBooster();
        int life = game.GetTotalLife();
        var broken = new double[aims];
        var (best, least) = (Steepest, double.MaxValue);
        for (int i = 0; i < aims; i++)
        {
            float aim = i < 2 ? AtPressingBlock(i) : float.Lerp(Flattest, 180 - Flattest, (i - 2 + luck.NextSingle()) / (aims - 2));
            game.HoldTurn();
            Shoot(aim);
            FastPlay.Until(HasSettled);
            broken[i] = life - game.GetTotalLife();
            if (Worry() is var worry && worry < least) (best, least) = (aim, worry);
            game.UndoVolley();
            game.ReleaseTurn();
            FastPlay.UntilTurn();
        }
        Array.Sort(broken);
        if (broken[^1] > 0) Skill += 1 - broken[aims / 2] / broken[^1];

        int volley = Shoot(best + (luck.NextSingle() + luck.NextSingle() - 1) * mostMiss);
        if (volley >= Patience) GivenUp++;
        if (game.GetTotalLife() == life) Idle++;
        Seconds += ToAim + volley + FastPlay.UntilTurn();
    }

    /// <summary>Returns when all balls are back, or called back.</summary>
    public int Shoot(float degrees)
    {
        game.ShootBall(game.EndPoint + (Vector2)Vec.Unit(degrees));
        int seconds = FastPlay.Until(() => game.IsVolleyBack, Patience);
        game.StopAllBall();
        return seconds;
    }

    /// <summary>Nothing but the player's own hold keeps the turn from ending.</summary>
    bool HasSettled()
    {
        game.ReleaseTurn();
        bool isHeld = game.TurnLock;
        game.HoldTurn();
        return game.IsVolleyBack && !isHeld;
    }

    /// <summary>Straight at the lowest block that can be hit, or at the second lowest.</summary>
    float AtPressingBlock(int rank)
    {
        var open = game.RemoveBlocks.Where(block => block is { IsRemove: false, IsOpen: true } && block.Height < game.VisibleHeight);
        var target = open.OrderBy(block => block.Height).ThenByDescending(block => block.Life).ElementAtOrDefault(rank);
        if (target == null) return Steepest;
        var way = target.Position - game.EndPoint;
        return MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
    }

    /// <summary>What is left to break, low rows most; taken tokens please.</summary>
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
