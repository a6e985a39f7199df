using System.Numerics;

namespace Zephra;

/// <summary>
/// An extra ball that was picked up: it drops to the ground, becomes a ball and rolls to the launch point of the next volley.
/// </summary>
public sealed class BallItem : Component
{
    const float DropSeconds = 0.5f, RollSeconds = 0.3f;

    readonly Picture picture = new((string?)null) { TakesPointer = false };

    public static SceneObject Build()
    {
        var item = new BallItem();
        return new("BallItem") { item.picture, item };
    }

    /// <summary>Whether the item looks like a ball already.</summary>
    public bool IsChanged { get; private set; }

    public void Init()
    {
        Tween.Kill(Owner);
        IsChanged = false;
        Show("item_addball_1", Board.TokenPixels);
    }

    /// <summary>Drops the item to the height of `endPoint`. As soon as the next launch point is known, the item rolls there.</summary>
    public void MoveAndChange(Vector2 endPoint) => Run(CoMoveAndChange(endPoint));

    IEnumerator<Wait> CoMoveAndChange(Vector2 endPoint)
    {
        MoveDown(endPoint);
        yield return Wait.Seconds(DropSeconds);
        ChangeBall();
        while (!GameManager.Instance.HasEndPoint) yield return Wait.Frame;
        MoveEndPoint(GameManager.Instance.EndPoint);
        yield return Wait.Seconds(RollSeconds);
        picture.Enabled = false;
    }

    public void MoveDown(Vector2 endPoint) =>
        Owner.MoveInWorldTo(endPoint with { X = Owner.WorldPosition.X }, DropSeconds).Ease(Ease.InQuad);

    public void ChangeBall()
    {
        IsChanged = true;
        Show("obj_ball", Board.BallPixels);
        Owner.Scale = Vector2.One;
    }

    public void MoveEndPoint(Vector2 endPoint) => Owner.MoveInWorldTo(endPoint, RollSeconds);

    void Show(string sprite, float pixelsPerUnit)
    {
        picture.Enabled = true;
        picture.Name = sprite;
        Owner.Size = picture.Sprite!.InUnits(pixelsPerUnit);
    }
}
