namespace QarthModule.Lumio;

/// <summary>Registers a scene's overlays, and closes the popups of the last scene.</summary>
public sealed class OverlayParent() : ScreenParent<OverlayHandler>(OverlayManager.Add, OverlayManager.Remove)
{
    protected override void OnCreated()
    {
        PopupManager.Clear();
        base.OnCreated();
    }
}
