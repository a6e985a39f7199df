using System.Numerics;

namespace QarthModule.Lumio;

/// The popup comes from one side of the screen and goes to one.
public sealed class SlideAnimation(SceneObject root) : Component, IPopupAnimation
{
    public enum DIRECTION { RANDOM, LEFT, RIGHT, UP, DOWN }

    public DIRECTION InDirection { get; set; }
    public float InDuration { get; set; } = 0.5f;
    public Ease InEaseType { get; set; } = Ease.OutBack;

    public DIRECTION OutDirection { get; set; }
    public float OutDuration { get; set; } = 0.5f;
    public Ease OutEaseType { get; set; } = Ease.InBack;

    /// Just outside of the window.
    Vector2 GetTargetPosition(DIRECTION direction)
    {
        var away = (new Vector2(View.Area.Width, View.Area.Height) + root.Size) / 2;
        return direction switch
        {
            DIRECTION.RANDOM => GetTargetPosition((DIRECTION)Random.Shared.Next(1, 5)),
            DIRECTION.LEFT => new(-away.X, 0),
            DIRECTION.RIGHT => new(away.X, 0),
            DIRECTION.UP => new(0, away.Y),
            _ => new(0, -away.Y),
        };
    }

    public Task AnimationIn()
    {
        root.Offset = GetTargetPosition(InDirection);
        return root.OffsetTo(default, InDuration).Ease(InEaseType).Done();
    }

    public async Task AnimationOut()
    {
        root.Offset = default;
        await root.OffsetTo(GetTargetPosition(OutDirection), OutDuration).Ease(OutEaseType);
        root.Offset = default;
    }
}
