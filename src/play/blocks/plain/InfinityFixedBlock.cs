namespace Zephra;

/// A steel block that stays and can't be broken.
public sealed class InfinityFixedBlock : CBlock
{
    public InfinityFixedBlock()
    {
        TextLife = null;
        DamagePictures = [];
        IsOpen = false;
    }
}
