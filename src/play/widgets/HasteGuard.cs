namespace Zephra;

/// <summary>
/// For a button that spends at once where another one was a moment ago: clicks that go on and on aren't for it.
/// </summary>
public sealed class HasteGuard : Component, IPressable
{
    public void OnPress(Touch touch)
    {
        if (touch.IsHasty) touch.MayTap = false;
    }

    public void OnRelease(Touch touch) { }
}
