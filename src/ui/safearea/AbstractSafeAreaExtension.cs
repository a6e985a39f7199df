using System.Drawing;

namespace Zephra;

/// <summary>Changes the safe area that its object is fitted to. The area's place is that of its lower left corner.</summary>
public abstract class AbstractSafeAreaExtension : Component
{
    /// <summary>Whether the object has to be fitted again.</summary>
    public virtual bool NeedUpdate() => false;

    public virtual void ChangeSafeAreaInPixel(ref RectangleF area) { }

    /// <summary>In parts of the window.</summary>
    public virtual void ChangeSafeAreaInRatio(ref RectangleF area) { }
}
