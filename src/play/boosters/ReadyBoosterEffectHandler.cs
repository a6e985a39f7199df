using System.Numerics;

namespace Zephra;

public sealed class ReadyBoosterEffectHandler : Component
{
    public void Init() { }
    public void ShowBallBoosterEffect(Vector2 place) { }
    public void ShowRemoveGhostEffect(float animationSpeed) { }
}
