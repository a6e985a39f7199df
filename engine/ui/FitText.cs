namespace Zephra.Engine;

/// Keeps its object's box as large as the text on it. Lines longer than the widest box are broken.
public sealed class FitText(float maxWidth = float.PositiveInfinity) : Layout
{
    /// Otherwise the box keeps its width, and only its height follows the text.
    public bool FitWidth { get; init; } = true;

    private protected override void Place()
    {
        if (Get<Label>() is not { } label) return;
        float width = FitWidth ? MathF.Min(maxWidth, label.PreferredSize.X) : Owner.Width;
        Owner.Size = new(width, label.PreferredHeight(width));
    }
}
