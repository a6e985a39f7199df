namespace Zephra;

/// A triangular block. The side says where its right angle sits; the one without a right angle may turn.
public sealed class CornerBlock : CBlock
{
    public required string Side { get; init; }

    public override void SetSprite(int index)
    {
        base.SetSprite(index);
        ShowSprite($"obj_brick_{index}_{Side}");
    }
}
