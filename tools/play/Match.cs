namespace Zephra.Tools;

/// <summary>
/// The result of one game of a level. Skill says how much aiming matters: 0 if an average shot breaks as much as the best one, 1 if it
/// breaks nothing.
/// </summary>
sealed record Match(bool IsClear, int Turns, int Stars, int Score, int GivenUp, int Idle, double Minutes, double Skill, string? Fault)
{
    /// <summary>A game that reaches this number of volleys counts as endless.</summary>
    const int MaxTurns = 1000;

    /// <summary>Plays the endless mode. The seed also decides its rows.</summary>
    public static Match PlayClassic(int seed, bool isBeginner)
    {
        var level = ClassicMode.Instance.GenerateLevelData(new(seed));
        return Play(level, seed, isBeginner, GAME_MODE.CLASSIC);
    }

    /// <summary>Plays a level in a new run of the game. The same seed gives the same result.</summary>
    public static Match Play(LevelData level, int seed, bool isBeginner = false, GAME_MODE mode = FastPlay.QuietMode)
    {
        using var faults = new Faults();
        var game = FastPlay.Begin(seed);
        var player = new Player(game, seed, isBeginner);
        try
        {
            FastPlay.Start(level, mode);
            while (game.State == GameManager.STATE.CAN_INPUT && game.Play.turnCount < MaxTurns) player.TakeTurn();
            if (game.Play.turnCount >= MaxTurns) faults.Add("never ends");
        }
        catch (TimeoutException e)
        {
            faults.Add(e.Message);
        }
        var score = game.scoreHandler;
        return new(game.State == GameManager.STATE.GAMECLEAR, game.Play.turnCount, score.starCount, score.CurrentScore,
            player.GivenUp, player.Idle, player.Seconds / 60, player.Skill / Math.Max(1, game.Play.turnCount), faults.First);
    }
}
