using System.Drawing;

namespace Zephra;

/// <summary>Moves the upper and lower edge on telephones whose screen isn't a plain rectangle, by parts of its height.</summary>
public sealed class IosNotchOffsetSafeAreaExtension(float topRatioOffset, float bottomRatioOffset) : AbstractSafeAreaExtension
{
    /// <summary>Does so in a developer's build, too.</summary>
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
