namespace Zephra;

/// The large bomb of three by three cells: everything else breaks with it.
public sealed class AllBlock : CBlock
{
    protected override int Span => 3;

    public override void SetInfo() => ShowSprite("brick_allbomb");
}
