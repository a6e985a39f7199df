namespace Zephra;

/// Opens every lock of the level when it breaks.
public sealed class KeyBlock : CBlock
{
    /// Only the key is seen of this block, so no brick breaks.
    protected override void ShowCrash() { }

    protected override void Break(bool showScoreEffect)
    {
        base.Break(true);
        foreach (var block in Game.Blocks) (block as LockBlock)?.UnLock();
        KzSoundHelper.Play("locker");
        Game.ShowEffect("KeyOpen", Position);
    }

    /// With the key, the locks are back, too.
    public override void Undo()
    {
        base.Undo();
        if (life < 1) return;
        foreach (var block in Game.Blocks) (block as LockBlock)?.Lock();
    }
}
