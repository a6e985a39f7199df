using System.Numerics;

namespace QarthModule.Lumio;

/// <summary>Lets a popup slide in from one side of the screen, and out to a side.</summary>
public sealed class SlideAnimation(SceneObject root) : Component, IPopupAnimation
{
    public enum DIRECTION { RANDOM, LEFT, RIGHT, UP, DOWN }

    public DIRECTION InDirection { get; set; }
    public float InDuration { get; set; } = 0.5f;
    public Ease InEaseType { get; set; } = Ease.OutBack;

    public DIRECTION OutDirection { get; set; }
    public float OutDuration { get; set; } = 0.5f;
    public Ease OutEaseType { get; set; } = Ease.InBack;

    /// <summary>
    /// Returns a position at which the popup is completely outside of the window on this side, however wide the window is.
    /// </summary>
    static Vector2 GetTargetPosition(DIRECTION direction) => direction switch
    {
        DIRECTION.RANDOM => GetTargetPosition((DIRECTION)Random.Shared.Next(1, 5)),
        DIRECTION.LEFT => new(-View.Area.Width, 0),
        DIRECTION.RIGHT => new(View.Area.Width, 0),
        DIRECTION.UP => new(0, View.Area.Height),
        _ => new(0, -View.Area.Height),
    };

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
