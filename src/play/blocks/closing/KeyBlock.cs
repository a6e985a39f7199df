namespace Zephra;

/// <summary>A key. When it breaks, it opens all locks of the level.</summary>
public sealed class KeyBlock : CBlock
{
    /// <summary>Shows nothing: the block looks like a key, and has no brick that could break into pieces.</summary>
    protected override void ShowCrash() { }

    protected override void Break(bool showScoreEffect)
    {
        base.Break(true);
        foreach (var block in Game.Blocks) (block as LockBlock)?.UnLock();
        KzSoundHelper.Play("locker");
        Game.ShowEffect("KeyOpen", Position);
    }

    /// <summary>Restores the block. If that brings the key back, the locks are closed again.</summary>
    public override void Undo()
    {
        base.Undo();
        if (life < 1) return;
        foreach (var block in Game.Blocks) (block as LockBlock)?.Lock();
    }
}
