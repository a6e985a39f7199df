namespace Zephra.Engine;

/// <summary>Keeps its object's box as large as the text on it. Lines longer than the widest box are broken.</summary>
public sealed class FitText(float maxWidth = float.PositiveInfinity) : Layout
{
    /// <summary>Otherwise the box keeps its width or its height, and only the other follows the text.</summary>
    public bool FitWidth { get; init; } = true;
    public bool FitHeight { get; init; } = true;

    private protected override void Place()
    {
        if (Get<Label>() is not { } label) return;
        float width = FitWidth ? MathF.Min(maxWidth, label.PreferredSize.X) : Owner.Width;
        Owner.Size = new(width, FitHeight ? label.PreferredHeight(width) : Owner.Height);
    }
}
