namespace Zephra;

/// <summary>Opens all locks of the level when it breaks.</summary>
public sealed class KeyBlock : CBlock
{
    /// <summary>Only the key of this block is visible, so there are no pieces of a brick.</summary>
    protected override void ShowCrash() { }

    protected override void Break(bool showScoreEffect)
    {
        base.Break(true);
        foreach (var block in Game.Blocks) (block as LockBlock)?.UnLock();
        KzSoundHelper.Play("locker");
        Game.ShowEffect("KeyOpen", Position);
    }

    /// <summary>Closes the locks again when undo brings the key back.</summary>
    public override void Undo()
    {
        base.Undo();
        if (life < 1) return;
        foreach (var block in Game.Blocks) (block as LockBlock)?.Lock();
    }
}
