/*
 * Shows the brick sprite numbered by the colour step, whatever the base chose.
 */
namespace Zephra;

/// The plain block.
public class BoxBlock : CBlock
{
    public override void SetSprite(int index)
    {
        base.SetSprite(index);
        ShowSprite($"obj_brick_{index}");
    }
}
