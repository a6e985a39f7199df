namespace Zephra;

/// The four triangular blocks; the side says where the right angle sits.
public sealed class CornerBlock : CBlock
{
    public required string Side { get; init; }

    public override void SetSprite(int index)
    {
        base.SetSprite(index);
        ShowSprite($"obj_brick_{index}_{Side}");
    }
}
