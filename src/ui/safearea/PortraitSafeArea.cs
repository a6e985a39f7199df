using System.Drawing;
using System.Numerics;

namespace Zephra;

/// <summary>Limits the safe area to the middle of the window if the window's aspect ratio is wider than the given one.</summary>
public sealed class PortraitSafeArea(float maxScreenWidth = 3, float maxScreenHeight = 4) : AbstractSafeAreaExtension
{
    Vector2 previous;

    public override bool NeedUpdate()
    {
        bool isChanged = previous != View.Window;
        previous = View.Window;
        return isChanged;
    }

    public override void ChangeSafeAreaInRatio(ref RectangleF area)
    {
        float over = 1 - maxScreenWidth / maxScreenHeight * View.Window.Y / View.Window.X;
        if (over <= 0) return;
        area.X += over / 2;
        area.Width -= over;
    }
}
