namespace Zephra;

/// A steel block that stays and can't be broken.
public sealed class InfinityFixedBlock : CBlock
{
    public InfinityFixedBlock()
    {
        Picture.Name = "brick_nolife";
        IsOpen = false;
    }

    public override bool IsFixed => true;
}
