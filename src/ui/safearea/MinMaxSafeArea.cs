using System.Numerics;

namespace Zephra;

/// <summary>
/// Moves the top and bottom of its object away from the window's edges. The distance is a share of the height between the edge and the safe
/// area. It's only computed once, when the component is created.
/// </summary>
public sealed class MinMaxSafeArea : Component
{
    const float Part = 0.4f;

    protected override void OnCreated() => ApplySafeArea();

    void ApplySafeArea()
    {
        float top = View.SafeArea.Top * Part, bottom = (View.Window.Y - View.SafeArea.Bottom) * Part;
        Owner.Grow -= new Vector2(0, top + bottom);
        Owner.Offset += new Vector2(0, bottom - Owner.Pivot.Y * (top + bottom));
    }
}
