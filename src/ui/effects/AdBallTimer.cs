using System.Numerics;

namespace Zephra;

/// <summary>Sends the children of its object along a path, one after another.</summary>
public sealed class AdBallTimer(Vector2[] path, float duration = 10, float interval = 0.03f) : Component
{
    protected override void OnFirstFrame() => Run(Send());

    IEnumerator<Wait> Send()
    {
        yield return Wait.Seconds(interval);
        foreach (var ball in Owner.Children.ToArray())
        {
            ball.MoveAlong(path, duration);
            yield return Wait.Seconds(interval);
        }
    }
}
