namespace Zephra;

/// <summary>Plays a level from the editor as a main level, and leads back to the editor afterwards.</summary>
public sealed class TrialMode() : RehearsalMode("TRIAL", GAME_MODE.NORMAL)
{
    string? outcome;

    public override (string Page, object? Param) WayHome => (nameof(EditPage), outcome);

    public override Task<string?> ShowResult(GameResult result)
    {
        var game = GameManager.Instance;
        outcome = result.IsClear
            ? $"Won in {Count(game.Play.turnCount, "volley")} with {game.scoreHandler.CurrentScore} points: "
                + $"{Count(result.StarCount, "star")}."
            : $"Lost after {Count(game.Play.turnCount, "volley")}, with {Count(game.leftRemoveBlockCount, "block")} left.";
        return Task.FromResult<string?>(WayOn.Close);

        static string Count(int count, string noun) => count == 1 ? $"1 {noun}" : $"{count} {noun}s";
    }
}
