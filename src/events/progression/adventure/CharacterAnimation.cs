using System.Numerics;

namespace Zephra;

public enum Gait { Move, Up, Jump }

/// <summary>A step of the cub's walk: how it moves, where to, and for how many seconds.</summary>
public sealed record CharacterAnimation(Gait Gait, float X, float Y, float Seconds, bool IsLeft = false)
{
    public Vector2 End => new(X, Y);
}
