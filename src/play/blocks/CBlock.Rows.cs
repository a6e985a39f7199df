namespace Zephra;

/// <summary>The block's movement over the board, and the cells that it occupies.</summary>
public abstract partial class CBlock
{
    const float RowMoveSeconds = 0.5f;

    Tween? changingRow;

    /// <summary>Whether there's room below. Sliding blocks that cover a single cell pass over others.</summary>
    public bool CanMoveDown => !IsFixed
        && (HasMoveRange && Span == 1 || !Enumerable.Range(x, Span).Any(column => Game.IsExistBlock(column, height - 1)));

    public virtual void MoveDown() => ForceToMoveDown();

    /// <summary>Moves the block down by one row if there's room, without the changes that some types make at each turn.</summary>
    public void ForceToMoveDown()
    {
        if (CanMoveDown) ChangeRow(height - 1);
    }

    /// <summary>Moves the block up. Blocks that couldn't come down again are removed when they leave the view.</summary>
    public virtual void MoveUp(int count)
    {
        ChangeRow(height + count);
        if (IsFixed && height >= Game.VisibleHeight) RemoveBlock(false);
    }

    void ChangeRow(int row)
    {
        LeaveCells();
        height = row;
        if (!HasMoveRange) TakeCells();
        else if (Game.GetSlot(x, height) is { } slot) CoverCell(slot);
        MoveAnimation();
    }

    /// <summary>Occupies the block's cells that are in view.</summary>
    public void TakeCells()
    {
        for (int i = 0; i < Span * Span; i++)
        {
            if (Game.GetSlot(x + i % Span, height + i / Span) is not { } slot) continue;
            slot.Block = this;
            HideBelow(slot.MoveBlock);
        }
    }

    /// <summary>Frees only the cells that are this block's: a sliding block may be above another one.</summary>
    void LeaveCells()
    {
        for (int i = 0; i < Span * Span; i++)
        {
            if (Game.GetSlot(x + i % Span, height + i / Span) is not { } slot) continue;
            if (slot.Block == this)
            {
                slot.Block = null;
                if (slot.MoveBlock != null) SetCollider(true);
            }
            if (slot.MoveBlock != this) continue;
            slot.MoveBlock = null;
            if (slot.Block is { IsRemove: false } resting) resting.SetCollider(true);
        }
    }

    void CoverCell(BlockSlot slot)
    {
        slot.MoveBlock = this;
        slot.Block?.HideBelow(this);
    }

    /// <summary>Lets balls hit the sliding block above this one instead of this one, unless this one is larger.</summary>
    void HideBelow(CBlock? sliding)
    {
        if (sliding is { IsRemove: false } && Span == 1) SetCollider(false);
    }

    void MoveAnimation() =>
        changingRow = Owner.MoveYTo(height * Board.CellHeight * Game.BlockScale, RowMoveSeconds).InSteps().Id(this);

    public bool IsChangingRow => changingRow is { HasEnded: false };

    // ---- Motion ----

    /// <summary>Called when a sliding block has reached another column.</summary>
    public void SlideOver(int column)
    {
        if (column == x && Game.GetSlot(x, height)?.MoveBlock == this) return;
        LeaveCells();
        x = column;
        if (Game.GetSlot(x, height) is { } slot) CoverCell(slot);
    }

    /// <summary>Starts sliding if the block has a range.</summary>
    public void MoveSide() => Motion.Enabled |= HasMoveRange;

    /// <summary>Starts rotating if the block has a direction.</summary>
    public void RotateBlock() => Motion.Enabled |= HasRotationDir;

    public void PlayAnimation()
    {
        MoveSide();
        RotateBlock();
        Tween.Play(this);
    }

    public void PauseAnimation()
    {
        Motion.Enabled = false;
        Tween.Pause(this);
    }

    public void KillAnimation()
    {
        Motion.Enabled = false;
        Tween.Kill(this);
    }
}
