namespace QarthModule.Lumio;

/// <summary>Where a scene with one begins, the popups of the last scene end.</summary>
public sealed class OverlayParent() : ScreenParent<OverlayHandler>(OverlayManager.Add, OverlayManager.Remove)
{
    protected override void OnCreated()
    {
        PopupManager.Clear();
        base.OnCreated();
    }
}
