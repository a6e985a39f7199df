using System.Drawing;

namespace Zephra;

/// <summary>Moves the upper and lower edge of the safe area on phones with a notch, by shares of the window's height.</summary>
public sealed class IosNotchOffsetSafeAreaExtension(float topRatioOffset, float bottomRatioOffset) : AbstractSafeAreaExtension
{
    /// <summary>Whether the edges are also moved in a developer's build on other devices.</summary>
    public bool fakeDevice { get; init; }

    public static bool IsNotchDevice() =>
        OperatingSystem.IsIOS() && (View.SafeArea.Width != View.Window.X || View.SafeArea.Height != View.Window.Y);

    public override void ChangeSafeAreaInRatio(ref RectangleF area)
    {
        if (!(Define.IS_DEVELOP && fakeDevice) && !IsNotchDevice()) return;
        area.Y += bottomRatioOffset;
        area.Height += topRatioOffset - bottomRatioOffset;
    }
}
