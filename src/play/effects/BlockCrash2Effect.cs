namespace Zephra;

public sealed class BlockCrash2Effect : Component
{
    public void SetTexture(Sprite sprite) { }
}
