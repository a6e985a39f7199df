namespace Zephra;

/// <summary>A steel block that stays and can't be broken.</summary>
public sealed class InfinityFixedBlock : CBlock
{
    public InfinityFixedBlock()
    {
        TextLife = null;
        DamagePictures = [];
        IsOpen = false;
    }
}
