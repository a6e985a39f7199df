using System.Numerics;

namespace Zephra;

public enum Gait { Move, Up, Jump }

/// <summary>A step of a walk: how, to where, and in how many seconds.</summary>
public sealed record CharacterAnimation(Gait Gait, float X, float Y, float Seconds, bool IsLeft = false)
{
    public Vector2 End => new(X, Y);
}
