using System.Numerics;

namespace Zephra;

/// <summary>An extra ball on its way: it drops to the ground, becomes a ball and rolls to where the next volley starts.</summary>
public sealed class BallItem : Component
{
    const float DropSeconds = 0.5f, RollSeconds = 0.3f;

    readonly Picture picture = new((string?)null) { TakesPointer = false };

    public static SceneObject Build()
    {
        var item = new BallItem();
        return new("BallItem") { item.picture, item };
    }

    /// <summary>Starts from where it is; the ground is as high as the launch point.</summary>
    public void MoveAndChange(Vector2 endPoint) => Run(CoMoveAndChange(endPoint));

    IEnumerator<Wait> CoMoveAndChange(Vector2 endPoint)
    {
        Show("item_addball_1", Board.TokenPixels);
        Tween.Kill(Owner);
        Owner.MoveInWorldTo(endPoint with { X = Owner.WorldPosition.X }, DropSeconds).Ease(Ease.InQuad);
        yield return Wait.Seconds(DropSeconds);
        Show("obj_ball", Board.BallPixels);
        Owner.Scale = Vector2.One;
        while (!GameManager.Instance.HasEndPoint) yield return Wait.Frame;
        Owner.MoveInWorldTo(GameManager.Instance.EndPoint, RollSeconds);
        yield return Wait.Seconds(RollSeconds);
        picture.Enabled = false;
    }

    void Show(string sprite, float pixelsPerUnit)
    {
        picture.Enabled = true;
        picture.Name = sprite;
        Owner.Size = picture.Sprite!.InUnits(pixelsPerUnit);
    }
}
