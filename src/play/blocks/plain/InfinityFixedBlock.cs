namespace Zephra;

/// <summary>A steel block, which stays where it is and can't be broken.</summary>
public sealed class InfinityFixedBlock : CBlock
{
    public InfinityFixedBlock()
    {
        TextLife = null;
        DamagePictures = [];
        IsOpen = false;
    }
}
