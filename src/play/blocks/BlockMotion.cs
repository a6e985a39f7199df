namespace Zephra;

/// Lets a block slide and turn. It's on only for those that do: the many others need no call at each step.
public sealed class BlockMotion(CBlock block) : Component, IStep
{
    /// A sliding block takes this long from cell to cell.
    const float SlideSecondsPerCell = 0.7f;

    double slideTime;

    static GameManager Game => GameManager.Instance;

    public void Begin()
    {
        slideTime = 0;
        Enabled = block.HasAnim;
    }

    public void OnStep()
    {
        if (block.IsRemove || block.Height >= Game.VisibleHeight || block.IsChangingRow) return;
        if (block.HasMoveRange) Slide();
        if (block.HasRotationDir) Turn();
        block.Collider.Follow();
    }

    /// There and back, at the same pace.
    void Slide()
    {
        slideTime += Clock.Step / SlideSecondsPerCell;
        int range = Math.Abs(block.MoveRange);
        float way = (float)(slideTime % (2 * range));
        if (way > range) way = 2 * range - way;
        Owner.X = Game.ColumnPlace(block.BaseX + way * Math.Sign(block.MoveRange));
        block.SlideOver(block.BaseX + (int)MathF.Round(way) * Math.Sign(block.MoveRange));
    }

    void Turn()
    {
        Owner.Rotation -= block.RotDir * block.TurnPerStep;
        if (block.TextLife != null) block.TextLife.Owner.Rotation = -Owner.Rotation;
    }
}
