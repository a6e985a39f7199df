namespace Zephra;

/// <summary>Lets a block slide and rotate. Only enabled for blocks that do: the many others need no call in each physics step.</summary>
public sealed class BlockMotion(CBlock block) : Component, IStep, IFrame
{
    /// <summary>The time in which a sliding block moves by one cell.</summary>
    const float SlideSecondsPerCell = 0.7f;

    double slideTime;

    /// <summary>
    /// How far the last physics step has moved the block, in world units, and how far it has turned the block, in degrees.
    /// </summary>
    float slid, turned;

    static GameManager Game => GameManager.Instance;

    public void Begin()
    {
        slideTime = slid = turned = 0;
        OnFrame();
        Enabled = block.HasAnim;
    }

    public void OnStep()
    {
        var (x, angle) = (Owner.X, Owner.Rotation);
        slid = turned = 0;
        if (block.IsRemove || block.Height >= Game.VisibleHeight || block.IsChangingRow) return;
        if (block.HasMoveRange) Slide();
        if (block.HasRotationDir) Turn();
        slid = Owner.X - x;
        turned = Owner.Rotation - angle;
        block.Collider.Follow();
    }

    /// <summary>Interpolates the drawn block between its last two physics steps, so that it moves smoothly at any frame rate.</summary>
    public void OnFrame()
    {
        float back = Loop.BetweenSteps - 1;
        Owner.DrawnAside = new(slid * back, 0);
        Owner.DrawnTurned = turned * back;
        if (block.TextLife != null) block.TextLife.Owner.DrawnTurned = -Owner.DrawnTurned;
    }

    void Slide()
    {
        slideTime += Clock.Step / SlideSecondsPerCell;
        float aside = Aside(slideTime, block.MoveRange);
        Owner.X = Game.ColumnPlace(block.BaseX + aside);
        block.SlideOver(block.BaseX + (int)MathF.Round(aside));
    }

    /// <summary>
    /// Returns the distance of a sliding block from its own column, after it has moved by this many cells. The block slides to the end of
    /// its range and back. The distance is negative on the left.
    /// </summary>
    public static float Aside(double cells, int moveRange)
    {
        int range = Math.Abs(moveRange);
        float way = (float)(cells % (2 * range));
        return Math.Sign(moveRange) * (way > range ? 2 * range - way : way);
    }

    void Turn()
    {
        Owner.Rotation -= block.RotDir * block.TurnPerStep;
        if (block.TextLife != null) block.TextLife.Owner.Rotation = -Owner.Rotation;
    }
}
