namespace Zephra;

/// <summary>Held in its cell by a chain, which the first hit breaks.</summary>
public sealed class ChainBlock : BoxBlock
{
    bool isLock, prevIsLock;

    public override bool IsFixed => isLock;

    protected override SceneObject BuildCover(string[] pictures)
    {
        var chain = BlockParts.Cover(pictures);
        chain.Order = -1; // below the number: a long one is wider than the chain
        return chain;
    }

    public override void SetInfo()
    {
        SetLock(true);
        prevIsLock = true;
    }

    void SetLock(bool on)
    {
        isLock = on;
        Cover!.Get<Picture>()!.Enabled = on;
    }

    /// <summary>Breaks the chain. Only without a chain does a ball damage the block.</summary>
    public override void OnContact(in Meeting meeting)
    {
        if (isLock) BreakChain();
        else base.OnContact(meeting);
    }

    public override void HitBlock(BallType type)
    {
        if (isLock) BreakChain();
        else base.HitBlock(type);
    }

    void BreakChain()
    {
        SetLock(false);
        KzSoundHelper.Play("chain");
        Game.ShowEffect("ChainCrash", Position);
    }

    /// <summary>Removes the chain of a block that moves out of view: it would never come down again.</summary>
    public override void MoveUp(int count)
    {
        if (height + count >= Game.VisibleHeight)
        {
            SetLock(false);
            prevIsLock = false;
        }
        base.MoveUp(count);
    }

    public override void SetUndoData()
    {
        base.SetUndoData();
        prevIsLock = isLock;
    }

    public override void Undo()
    {
        base.Undo();
        SetLock(prevIsLock);
    }
}
