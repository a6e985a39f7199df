using System.Numerics;

namespace Zephra.Engine;

/// <summary>Follows each mouse button that is pressed on its object, but not on parts of it, until it's released.</summary>
public interface IPaintable
{
    void OnStrokeStart(Touch touch);

    /// <summary>Called at each movement, with the position before it.</summary>
    void OnStroke(Touch touch, Vector2 from);
}
