namespace Zephra;

/// A firecracker: it fires at five blocks when it breaks.
public sealed class RandomBombBlock : CBlock
{
    public override void SetInfo() => ShowSprite("brick_ firecracker_brick");
}
