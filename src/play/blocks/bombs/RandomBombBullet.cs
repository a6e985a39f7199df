using System.Numerics;

namespace Zephra;

/// <summary>
/// A rocket that flies from a firecracker to a block and breaks it. The component's own object is the mark on that block, and the rocket is
/// its child.
/// </summary>
public sealed class RandomBombBullet : Component, IStep
{
    const float FlightSeconds = 0.8f;

    readonly SceneObject bullet = new("rocket", 0.32f, 0.44f) { new Picture("brick_firecracker") { TakesPointer = false } };
    CBlock cblock = null!;
    double flown;

    public static SceneObject Build()
    {
        var mark = new Picture("obj_random_aim") { TakesPointer = false };
        var made = new RandomBombBullet();
        return new("aim", 0.42f, 0.42f) { mark, made.bullet, made };
    }

    public void SetAim(CBlock startBlock, CBlock endBlock)
    {
        cblock = endBlock;
        flown = 0;
        endBlock.ShowFireCrackerDamage();
        Tween.Kill(bullet);
        bullet.WorldPosition = startBlock.Position;
        bullet.Rotation = CalcAngle(startBlock.Position, endBlock.Position);
        bullet.Scale = Vector2.One;
        bullet.MoveTo(default, FlightSeconds).Ease(Ease.InCubic);
        new Sequence().Append(bullet.ScaleTo(1.1f, 0.2f)).Append(bullet.ScaleTo(0.7f, 0.6f));
    }

    /// <summary>
    /// Returns the angle in degrees by which a sprite that points upwards must be turned to point from one position to another.
    /// </summary>
    static float CalcAngle(Vec from, Vec to) => (float)(to - from).Degrees - 90;

    public void OnStep()
    {
        bool isUndone = GameManager.Instance.State == GameManager.STATE.UNDO;
        flown += Clock.Step;
        if (!isUndone && flown < FlightSeconds) return;
        Pool.Abandon(Owner);
        if (isUndone || cblock.IsRemove) return;
        cblock.CreateBlockCrashEffect(cblock);
        cblock.RemoveBlock(true);
    }
}
