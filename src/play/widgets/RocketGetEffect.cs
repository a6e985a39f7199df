/*
 * Delays the arrived callback by 0.6 seconds through a tween sequence.
 */
using System.Numerics;

namespace Zephra;

public sealed class RocketGetEffect : Component
{
    public Tween Play(Vector2 target, Action arrived) => new Sequence().Wait(0.6f).Then(arrived);
}
