namespace Zephra;

/// <summary>What a tile of a level stands for. The pool knows its blocks by the name of their class, which other kinds may share.</summary>
public sealed record BlockKind(TileType Type, BlockFamily Family, string Template, Func<CBlock> Make)
{
    const int ColorSteps = 6;

    string[][] picturesByStep = [];

    /// <summary>They lie on each other, the lowest first. "#" in a name is the colour step.</summary>
    public required string[] Pictures
    {
        init
        {
            IsColored = value is [var lowest, ..] && lowest.Contains('#');
            picturesByStep = [.. Enumerable.Range(1, ColorSteps)
                .Select(step => Array.ConvertAll(value, name => name.Replace("#", $"{step}")))];
        }
    }

    /// <summary>At a colour step from 1 to 6.</summary>
    public string[] PicturesAt(int step) => picturesByStep[Math.Max(step, 1) - 1];

    /// <summary>Looks different from colour step to colour step.</summary>
    public bool IsColored { get; private init; }

    /// <summary>A level is cleared when all of these are gone.</summary>
    public bool IsToBreak { get; init; } = Family is not (BlockFamily.None or BlockFamily.Token);

    /// <summary>The more life it has, the harder it is to break. That of others means something else, or nothing.</summary>
    public bool HasLife { get; init; } = Family is not (BlockFamily.None or BlockFamily.Token);

    /// <summary>It counts among a level's blocks in the figures for level makers.</summary>
    public bool IsCounted { get; init; } = Family is not BlockFamily.None;

    /// <summary>A token that only helps the player. It isn't counted, unless said.</summary>
    public bool IsHelp
    {
        get;
        init => (field, IsCounted) = (value, !value);
    }

    /// <summary>The category of the daily mission that it counts for.</summary>
    public string? Mission { get; init; }

    /// <summary>It stays in its cell while the rows come down.</summary>
    public bool IsFixed { get; init; }

    /// <summary>Bombs sweep over it and leave it there.</summary>
    public bool IsSpared { get; init; }

    /// <summary>Whether firecrackers hit it.</summary>
    public RocketAim Rockets { get; init; }

    /// <summary>How many columns and rows it takes, from its own cell to the right and up.</summary>
    public int Span { get; init; } = 1;

    /// <summary>The balls that it gives, which are its life, too.</summary>
    public int Balls { get; init; }
}
