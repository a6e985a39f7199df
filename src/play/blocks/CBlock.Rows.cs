namespace Zephra;

/// <summary>The block's movement over the board, and the cells that it occupies.</summary>
public abstract partial class CBlock
{
    const float RowMoveSeconds = 0.5f;

    Tween? changingRow;

    /// <summary>Whether the block can move down by one row. Sliding blocks that cover a single cell pass over others.</summary>
    public bool CanMoveDown => !IsFixed
        && (HasMoveRange && Span == 1 || !Enumerable.Range(x, Span).Any(column => Game.IsExistBlock(column, height - 1)));

    public virtual void MoveDown() => ForceToMoveDown();

    /// <summary>Moves the block down by one row if there's room, without the changes that some types make at each turn.</summary>
    public void ForceToMoveDown()
    {
        if (CanMoveDown) ChangeRow(height - 1);
    }

    /// <summary>
    /// Moves the block up by this many rows. A fixed block that leaves the view is removed, as it would never come down again.
    /// </summary>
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

    /// <summary>Frees the cells that the block occupies or passes over. Other blocks in these cells stay there.</summary>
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

    /// <summary>
    /// Switches off the collider while a sliding block passes over this one, so that balls hit the sliding one. A block that covers several
    /// cells keeps its collider.
    /// </summary>
    void HideBelow(CBlock? sliding)
    {
        if (sliding is { IsRemove: false } && Span == 1) SetCollider(false);
    }

    void MoveAnimation() => changingRow = Owner.MoveYTo(height * Board.CellHeight * Game.BlockScale, RowMoveSeconds).InSteps().Id(this);

    public bool IsChangingRow => changingRow is { HasEnded: false };

    // ---- Motion ----

    /// <summary>Tells a sliding block over which column it is now.</summary>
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
