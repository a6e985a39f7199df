namespace Zephra;

/// <summary>
/// The base of tokens, round blocks that balls fly through. Each ball triggers the token's effect. A token that was triggered disappears at
/// the end of the volley, or earlier.
/// </summary>
public abstract class TokenBlock : CBlock
{
    const float Radius = 0.22f;

    /// <summary>Whether a ball has flown through since the shot.</summary>
    protected bool isHit;

    protected TokenBlock()
    {
        Collider = Collider.Round(8, Radius);
        Collider.IsTrigger = true;
        TextLife = null;
        DamagePictures = [];
    }

    /// <summary>Puts the token on a layer that the guide line ignores.</summary>
    public sealed override void SetLayer() => Collider.Layer = Board.PickupLayer;

    public override void SetInfo()
    {
        isHit = false;
        if (TextLife == null) life = 1;
        base.SetInfo();
        Owner.Size = Picture.Sprite!.InUnits(Board.TokenPixels);
    }

    public sealed override void HitBlock(BallType type) { }

    public sealed override void OnOverlap(in BodyContact contact)
    {
        if (contact.Body.Get<Ball>() is not { } ball) return;
        isHit = true;
        Cross(ball);
    }

    protected abstract void Cross(Ball ball);

    /// <summary>
    /// Enlarges the picture for a moment. Scaling the whole object would scale its collider, too, and balls would enter it again.
    /// </summary>
    protected void Pulse()
    {
        if (Tween.IsActive(Picture)) return;
        var size = Owner.Size;
        new Sequence().Append(Owner.SizeTo(size * 1.2f, 0.1f)).Append(Owner.SizeTo(size, 0.1f)).Id(Picture);
    }

    /// <summary>
    /// Moves an unused token down with its row, until the token disappears on the ground. A used token disappears at once.
    /// </summary>
    public override void MoveDown()
    {
        if (!isHit) base.MoveDown();
        if (isHit || height <= 0) Vanish();
    }

    /// <summary>Disappears without giving points.</summary>
    protected void Vanish()
    {
        life = 0;
        IsRemove = true;
        Game.RemoveBlock(this);
    }

    public override void Undo()
    {
        base.Undo();
        isHit = false;
    }
}
