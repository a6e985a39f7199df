namespace Zephra;

/// What a tile of a level stands for. The pool knows its blocks by the name of their class, which other kinds may share.
public sealed record BlockKind(TileType Type, BlockFamily Family, string Template, Func<CBlock> Make)
{
    const int ColorSteps = 6;

    string[][] picturesByStep = [];

    /// They lie on each other, the lowest first. "#" in a name is the colour step.
    public required string[] Pictures
    {
        init
        {
            IsColored = value is [var lowest, ..] && lowest.Contains('#');
            picturesByStep = [.. Enumerable.Range(1, ColorSteps)
                .Select(step => Array.ConvertAll(value, name => name.Replace("#", $"{step}")))];
        }
    }

    /// At a colour step from 1 to 6.
    public string[] PicturesAt(int step) => picturesByStep[Math.Max(step, 1) - 1];

    /// Looks different from colour step to colour step.
    public bool IsColored { get; private init; }

    /// A level is cleared when all of these are gone.
    public bool IsToBreak { get; init; } = Family is not (BlockFamily.None or BlockFamily.Token);

    /// It stays in its cell while the rows come down.
    public bool IsFixed { get; init; }

    /// So many columns and rows belong to it, from its own cell to the right and up.
    public int Span { get; init; } = 1;

    /// The balls that it gives, which are its life, too.
    public int Balls { get; init; }
}
