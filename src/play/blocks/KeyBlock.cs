namespace Zephra;

/// Opens every lock of the level when it breaks.
public sealed class KeyBlock : CBlock
{
    public override void SetInfo() => ShowSprite("birck_key");
}
