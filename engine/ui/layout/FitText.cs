namespace Zephra.Engine;

/// <summary>Makes the object's box as large as its text. Lines that are longer than the maximum width are broken.</summary>
public sealed class FitText(float maxWidth = float.PositiveInfinity) : Layout
{
    /// <summary>Whether the box gets the width of the text. If not, the lines are broken to fit the width of the box.</summary>
    public bool FitWidth { get; init; } = true;
    public bool FitHeight { get; init; } = true;

    private protected override void Place()
    {
        if (Get<Label>() is not { } label) return;
        float width = FitWidth ? MathF.Min(maxWidth, label.PreferredSize.X) : Owner.Width;
        Owner.Size = new(width, FitHeight ? label.PreferredHeight(width) : Owner.Height);
    }
}
