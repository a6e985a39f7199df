using System.Numerics;

namespace Zephra;

public sealed class BallItem : Component
{
    public void MoveAndChange(Vector2 endPoint) { }
}
