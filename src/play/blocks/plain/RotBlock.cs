namespace Zephra;

/// <summary>A triangle without a right angle, which may rotate.</summary>
public sealed class RotBlock : CBlock
{
    public RotBlock() => Collider = Collider.Round(3, 0.28f);

    public override SceneObject Build(BlockKind kind)
    {
        var made = base.Build(kind);
        made.Size = Picture.Sprite!.InUnits(Board.TokenPixels);
        return made;
    }
}
