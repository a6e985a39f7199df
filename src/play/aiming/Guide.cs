/*
 * Shows one picture as either a dot or a ball. Build puts both on one object, and SetImage then
 * switches sprite, opacity, size and order together.
 */
using SkiaSharp;

namespace Zephra;

/// One mark of the guide line: a dot, or the ball where it will touch.
public sealed class Guide : Component
{
    public required Picture Picture { get; init; }

    public bool IsBall { get; private set; }

    public static SceneObject Build()
    {
        var picture = new Picture("obj_guide") { TakesPointer = false };
        return new SceneObject("Guide") { picture, new Guide { Picture = picture } };
    }

    public void SetImage(bool isBall, float alpha)
    {
        IsBall = isBall;
        var game = GameManager.Instance;
        Picture.Name = !isBall ? "obj_guide" : game.boosterHandler.IsUseBooster ? "obj_ball_power" : game.BallSpriteName;
        // Alpha runs from 0 to 1; 0.5 gives 127, as the cast drops the fraction.
        Picture.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
        // Without a sprite, the last size stays.
        if (Picture.Sprite is { } sprite) Owner.Size = sprite.InUnits();
        Owner.Order = isBall ? 1 : 0;
    }
}
