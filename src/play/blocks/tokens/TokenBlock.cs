namespace Zephra;

/// <summary>Round: balls fly through it, and each sets something off. Once that has happened it's gone when the volley ends.</summary>
public abstract class TokenBlock : CBlock
{
    const float Radius = 0.22f;

    /// <summary>Since the shot a ball has flown through.</summary>
    protected bool isHit;

    protected TokenBlock()
    {
        Collider = Collider.Round(8, Radius);
        Collider.IsTrigger = true;
        TextLife = null;
        DamagePictures = [];
    }

    /// <summary>Out of the way of aiming.</summary>
    public sealed override void SetLayer() => Collider.Layer = Board.PickupLayer;

    public override void SetInfo()
    {
        isHit = false;
        if (TextLife == null) life = 1;
        base.SetInfo();
        Owner.Size = Picture.Sprite!.InUnits(Board.TokenPixels);
    }

    public sealed override void HitBlock(BallType type) { }

    public sealed override void OnOverlap(in Meeting meeting)
    {
        if (meeting.Body.Get<Ball>() is not { } ball) return;
        isHit = true;
        Cross(ball);
    }

    protected abstract void Cross(Ball ball);

    /// <summary>Grows for a moment. Its scale would change its shape, too, and balls would enter it again.</summary>
    protected void Pulse()
    {
        if (Tween.IsActive(Picture)) return;
        var size = Owner.Size;
        new Sequence().Append(Owner.SizeTo(size * 1.2f, 0.1f)).Append(Owner.SizeTo(size, 0.1f)).Id(Picture);
    }

    /// <summary>An unused one rides down with the rows until it reaches the ground.</summary>
    public override void MoveDown()
    {
        if (!isHit) base.MoveDown();
        if (isHit || height <= 0) Vanish();
    }

    /// <summary>Leaves without points.</summary>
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
