namespace Zephra;

/// Pays coins when it breaks, once per level.
public sealed class CoinAddBlock : CBlock
{
    public override void SetInfo() => ShowSprite("brick_coin");
}
