using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// Calculates the movement of scrolled content during a drag and after it. Lengths are in canvas units, speeds in units per second.
/// </summary>
static class ScrollFeel
{
    /// <summary>The rate at which flying content slows down: after 1 / Friction seconds, about a third of its speed is left.</summary>
    const float Friction = 2.2f;

    /// <summary>
    /// The strength with which an edge pulls back content that is beyond it: at twice the strength, the content is back in half the time.
    /// </summary>
    const float EdgePull = 13;

    /// <summary>
    /// The share of the pointer's movement by which content moves when it has just passed its edge. Farther out, the share is smaller.
    /// </summary>
    const float Give = 0.55f;

    /// <summary>The distance from its goal at which content has arrived, in canvas units.</summary>
    const float Near = 0.3f;

    /// <summary>The speed below which content stops, in canvas units per second.</summary>
    const float StillSpeed = 12;

    /// <summary>
    /// Returns how far the content follows a drag that leads this far beyond its edge. It's always less than the view's size.
    /// </summary>
    public static Vector2 Stretch(Vector2 drag, Vector2 view) => new(Stretch(drag.X, view.X), Stretch(drag.Y, view.Y));

    static float Stretch(float drag, float view) => drag == 0 ? 0 : Math.Sign(drag) * view * (1 - 1 / (Math.Abs(drag) * Give / view + 1));

    /// <summary>The reverse of Stretch: returns how far the pointer has dragged content that is this far beyond its edge.</summary>
    public static Vector2 Unstretch(Vector2 beyond, Vector2 view) => new(Unstretch(beyond.X, view.X), Unstretch(beyond.Y, view.Y));

    static float Unstretch(float beyond, float view) =>
        beyond == 0 ? 0 : Math.Sign(beyond) * view / Give * (1 / (1 - Math.Min(Math.Abs(beyond) / view, 0.95f)) - 1);

    /// <summary>Moves the content towards a goal by one frame. Returns false when it has arrived.</summary>
    public static bool Glide(SceneObject content, Vector2 goal, float pull)
    {
        var left = (content.Position - goal) * MathF.Exp(-pull * Clock.FrameDelta);
        bool isUnderWay = left.Length() > Near;
        content.Position = isUnderWay ? goal + left : goal;
        return isUnderWay;
    }

    /// <summary>
    /// Returns the movement of flying content along one axis in this frame. The content gets slower or, if it's beyond its edge, returns to
    /// the edge.
    /// </summary>
    public static float Fly(ref float speed, float beyond, bool hasInertia)
    {
        float seconds = Clock.FrameDelta;
        if (beyond != 0)
        {
            // A critically damped spring: the fastest way back without oscillation.
            float pull = speed + EdgePull * beyond, rest = MathF.Exp(-EdgePull * seconds);
            float left = (beyond + pull * seconds) * rest;
            speed = (speed - EdgePull * pull * seconds) * rest;
            if (Math.Abs(left) < Near && Math.Abs(speed) < StillSpeed) left = speed = 0;
            return left - beyond;
        }
        if (!hasInertia || Math.Abs(speed) < StillSpeed) speed = 0;
        float kept = speed * MathF.Exp(-Friction * seconds), way = (speed - kept) / Friction;
        speed = kept;
        return way;
    }
}
