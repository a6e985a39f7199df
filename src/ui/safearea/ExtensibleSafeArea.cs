using System.Drawing;

namespace Zephra;

/// <summary>
/// Fits its object to the safe area: the part of the window that isn't hidden by a notch or round corners. The parent has to cover the
/// whole window. Extensions on the same object change the area first, and say when it must be updated.
/// </summary>
public sealed class ExtensibleSafeArea : Component, IFrame
{
    const float FakeNotch = 0.05f;

    AbstractSafeAreaExtension[] extensions = [];

    /// <summary>For developers: leaves room at the top and at the bottom, as if there were a notch.</summary>
    public bool fakeNotch { get; init; }

    protected override void OnFirstFrame()
    {
        extensions = [.. Owner.Components.OfType<AbstractSafeAreaExtension>()];
        UpdateAnchors();
    }

    public void OnFrame()
    {
        if (extensions.Any(extension => extension.NeedUpdate())) UpdateAnchors();
    }

    void UpdateAnchors()
    {
        var (window, safe) = (View.Window, View.SafeArea);
        var area = new RectangleF(safe.Left, window.Y - safe.Bottom, safe.Width, safe.Height);
        if (Define.IS_DEVELOP && fakeNotch) area.Inflate(0, -FakeNotch * window.Y);
        foreach (var extension in extensions) extension.ChangeSafeAreaInPixel(ref area);
        area = new(area.X / window.X, area.Y / window.Y, area.Width / window.X, area.Height / window.Y);
        foreach (var extension in extensions) extension.ChangeSafeAreaInRatio(ref area);
        Owner.Anchors = new(area.Left, area.Top, area.Right, area.Bottom); // y points up here
    }
}
