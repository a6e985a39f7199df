namespace Zephra;

/// <summary>Opens every lock of the level when it breaks.</summary>
public sealed class KeyBlock : CBlock
{
    /// <summary>Only the key is seen of this block, so no brick breaks.</summary>
    protected override void ShowCrash() { }

    protected override void Break(bool showScoreEffect)
    {
        base.Break(true);
        foreach (var block in Game.Blocks) (block as LockBlock)?.UnLock();
        KzSoundHelper.Play("locker");
        Game.ShowEffect("KeyOpen", Position);
    }

    /// <summary>With the key, the locks are back, too.</summary>
    public override void Undo()
    {
        base.Undo();
        if (life < 1) return;
        foreach (var block in Game.Blocks) (block as LockBlock)?.Lock();
    }
}
