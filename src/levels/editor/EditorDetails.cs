namespace Zephra;

/// <summary>Everything about a level except its board.</summary>
public sealed record EditorDetails
{
    public string Author { get; init; } = "";
    public LevelType Type { get; init; }
    public int Reward { get; init; }
    public int BallCount { get; init; }

    /// <summary>The score for one star. 0 if nobody has set the scores yet.</summary>
    public int Star1 { get; init; }
    public int Star2 { get; init; }
    public int Star3 { get; init; }

    public static EditorDetails Of(LevelData level) => new()
    {
        Author = level.author, Type = level.type, Reward = level.reward, BallCount = level.ballCount,
        Star1 = level.star1, Star2 = level.star2, Star3 = level.star3,
    };
}
