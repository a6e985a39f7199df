namespace Zephra;

/// <summary>
/// The properties of a type of tile. The template is the name under which the pool keeps its blocks; types whose blocks are of the same
/// class share it.
/// </summary>
public sealed record BlockKind(TileType Type, BlockFamily Family, string Template, Func<CBlock> Make)
{
    const int ColorSteps = 6;

    string[][] picturesByStep = [];

    /// <summary>
    /// The sprites of the block, in the order in which they're drawn. Most blocks show by six colours how much life they have. A "#" in a
    /// name stands for the colour's number, from 1 to 6.
    /// </summary>
    public required string[] Pictures
    {
        init
        {
            IsColored = value is [var lowest, ..] && lowest.Contains('#');
            picturesByStep = [.. Enumerable.Range(1, ColorSteps)
                .Select(step => Array.ConvertAll(value, name => name.Replace("#", $"{step}")))];
        }
    }

    /// <summary>Returns the sprites for a colour, from 1 for the least life to 6 for the most.</summary>
    public string[] PicturesAt(int step) => picturesByStep[Math.Max(step, 1) - 1];

    /// <summary>Whether the block's colour depends on its life.</summary>
    public bool IsColored { get; private init; }

    /// <summary>Whether the level is only cleared when all of these blocks are gone.</summary>
    public bool IsToBreak { get; init; } = Family is not (BlockFamily.None or BlockFamily.Token);

    /// <summary>
    /// Whether the life of the block is the number of hits that it takes. Otherwise that value means something else, or nothing.
    /// </summary>
    public bool HasLife { get; init; } = Family is not (BlockFamily.None or BlockFamily.Token);

    /// <summary>Whether the block is counted in the statistics for level makers.</summary>
    public bool IsCounted { get; init; } = Family is not BlockFamily.None;

    /// <summary>Whether this is a token that only helps the player. Unless set otherwise, such a token isn't counted.</summary>
    public bool IsHelp
    {
        get;
        init => (field, IsCounted) = (value, !value);
    }

    /// <summary>The category of the daily mission for which the block counts.</summary>
    public string? Mission { get; init; }

    /// <summary>Whether the block stays where it is when the rows move down.</summary>
    public bool IsFixed { get; init; }

    /// <summary>Whether bombs spare the block.</summary>
    public bool IsSpared { get; init; }

    /// <summary>Whether the rockets of firecrackers aim at the block.</summary>
    public RocketAim Rockets { get; init; }

    /// <summary>How many columns and rows the block covers, from its own cell to the right and up.</summary>
    public int Span { get; init; } = 1;

    /// <summary>The number of balls that the token gives the player. The level editor also makes it the life of the tile.</summary>
    public int Balls { get; init; }
}
