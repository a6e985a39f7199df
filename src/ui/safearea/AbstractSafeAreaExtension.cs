using System.Drawing;

namespace Zephra;

/// <summary>Changes the safe area to which its object is fitted. The area's position is its lower left corner.</summary>
public abstract class AbstractSafeAreaExtension : Component
{
    /// <summary>Whether the object must be fitted again.</summary>
    public virtual bool NeedUpdate() => false;

    public virtual void ChangeSafeAreaInPixel(ref RectangleF area) { }

    /// <summary>Changes the area, which is given in shares of the window's size.</summary>
    public virtual void ChangeSafeAreaInRatio(ref RectangleF area) { }
}
