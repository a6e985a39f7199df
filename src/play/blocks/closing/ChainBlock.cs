namespace Zephra;

/// <summary>A block that a chain holds in its cell. The first hit breaks the chain.</summary>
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

    /// <summary>Breaks the chain, if there's still one. The ball does no other damage then.</summary>
    public override void OnContact(in BodyContact contact)
    {
        if (isLock) BreakChain();
        else base.OnContact(contact);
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

    /// <summary>
    /// Moves the block up. If the block leaves the view, it loses its chain: a chained block would never come down again.
    /// </summary>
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
