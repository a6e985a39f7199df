namespace Zephra;

/// <summary>Stands for an empty cell in the board's list of blocks.</summary>
public sealed class EmptyBlock : CBlock
{
    public EmptyBlock()
    {
        TextLife = null;
        DamagePictures = [];
    }

    public override void SetInfo()
    {
        life = 0;
        IsRemove = true;
    }

    public override void Show() => SetCollider(false);
}
