namespace Zephra;

/// <summary>The damage that balls, helpers and other blocks do to the block.</summary>
public abstract partial class CBlock
{
    public virtual void OnContact(in BodyContact contact)
    {
        if (!IsOpen || contact.Body.Get<Ball>() is not { } ball) return;
        HitBlock(ball.Type);
        if (ball.Type == BallType.BOOSTER) BoosterHit();
        else if (ball.Type == BallType.LASER) Crosslaser();
    }

    public virtual void OnOverlap(in BodyContact contact) { }

    /// <summary>Called when a ball hits the block, or when an effect does the same damage.</summary>
    public virtual void HitBlock(BallType type)
    {
        if (!IsOpen || life < 1) return;
        BallTune.Play(type == BallType.BOOSTER);
        SetLife(type);
        Game.stopBallHandler.Reset();
        ShowLife();
        ShowDamageEffect();
        Game.SetCollisionCount();
        ShowLifeColor();
        if (life < 1) BreakInPieces();
    }

    void SetLife(BallType type) => life -= type == BallType.FLAME ? 2 : 1;

    /// <summary>Called when a helper takes life from the block. Closed blocks, and those above the visible rows, lose none.</summary>
    public void DecreaseLife(int count)
    {
        if (!IsOpen || height >= Game.VisibleHeight) return;
        life -= count;
        ShowLife();
        Game.SetCollisionCount();
        if (life < 1) BreakInPieces();
        else PulseLife();
    }

    void PulseLife()
    {
        if (TextLife?.Owner is not { } text) return;
        Tween.Complete(text);
        new Sequence().Wait(0.1f).Append(text.ScaleTo(text.Scale * 1.5f, 0.25f)).Append(text.ScaleTo(text.Scale, 0.25f)).Id(text);
    }

    void BreakInPieces()
    {
        ShowCrash();
        Break(true);
    }

    /// <summary>Removes the block without damage, even a closed one. The caller shows how it breaks.</summary>
    public void RemoveBlock(bool showScoreEffect)
    {
        life = 0;
        Break(showScoreEffect);
    }

    /// <summary>Called when the block breaks, whatever the reason. Blocks with an effect override it.</summary>
    protected virtual void Break(bool showScoreEffect)
    {
        IsRemove = true;
        Game.scoreHandler.UpdateScore(Position, showScoreEffect);
        Game.RemoveBlock(this);
    }

    /// <summary>Hits the cells around the block, as a power ball does.</summary>
    public void BoosterHit()
    {
        if (Game.State == GameManager.STATE.UNDO) return;
        for (int row = HitY - 1; row <= HitY + 1; row++)
            for (int column = HitX - 1; column <= HitX + 1; column++)
                Strike(column, row);
    }

    /// <summary>Hits the row and the column of the block, as a laser ball does.</summary>
    public void Crosslaser()
    {
        var (column, row) = (HitX, HitY);
        for (int i = 0; i < Game.Width; i++) Strike(i, row);
        for (int i = 0; i < Game.VisibleHeight; i++) Strike(column, i);
        KzSoundHelper.PlayOnce("line");
        LineEffect.Shine("LaserLine", HitPosition);
        LineEffect.Shine("LaserLine", HitPosition, 90);
    }

    void Strike(int column, int row) => GetTarget(column, row)?.HitBlock(BallType.NORMAL);

    /// <summary>Returns the block that a hit on this cell damages, or null if there's none, or if it's this block itself.</summary>
    protected CBlock? GetTarget(int column, int row) =>
        Game.GetSlot(column, row)?.Top is { IsRemove: false } block && block != this && block.IsHit(column, row) ? block : null;

    /// <summary>Whether a hit on one of the block's cells damages it.</summary>
    public virtual bool IsHit(int column, int row) => true;
}
