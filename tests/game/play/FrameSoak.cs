using System.Numerics;
using Zephra.Tools;

namespace Zephra.Game.Tests;

/// <summary>
/// Checks that a slow computer plays the same game as a fast one: shoots the same volleys at the same moments with frames of different
/// length.
/// </summary>
static class FrameSoak
{
    const int Volleys = 3;

    /// <summary>
    /// The lengths of a frame, in seconds. With each of them, a frame ends at every tenth of a second, which is five physics steps.
    /// </summary>
    static readonly double[] frames = [1 / 10.0, 1 / 30.0, 1 / 60.0, 1 / 150.0];
    const int StepsInCommon = 5;

    /// <summary>Returns a description of the difference, or null if there's none.</summary>
    public static string? FaultOf(LevelData level)
    {
        string[] courses = [.. frames.Select(frame => Play(level, frame)).Distinct()];
        return courses.Length == 1 ? null : string.Join(" or ", courses);
    }

    static string Play(LevelData level, double frame)
    {
        var game = FastPlay.Begin(seed: 1);
        game.Init(level, mode: FastPlay.QuietMode);
        for (int volley = 0; volley < Volleys; volley++)
        {
            while (!IsOver(game) && !CanShoot(game)) Loop.Frame(frame);
            if (IsOver(game)) break;
            game.ShootBall(game.EndPoint + (Vector2)Vec.Unit(40 + 23 * volley));
        }
        while (!game.IsVolleyBack) Loop.Frame(frame);
        return $"{Physics.Arena.Hash:x16} {game.EndPoint} {game.scoreHandler.CurrentScore} {game.GetTotalLife()}";
    }

    static bool CanShoot(GameManager game) =>
        game is { State: GameManager.STATE.CAN_INPUT, TurnLock: false } && Physics.Arena.Steps % StepsInCommon == 0;

    static bool IsOver(GameManager game) => game.State is GameManager.STATE.GAMECLEAR or GameManager.STATE.GAMEOVER;
}
