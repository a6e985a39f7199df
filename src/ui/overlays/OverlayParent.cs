namespace QarthModule.Lumio;

/// <summary>Registers a scene's overlays. Popups of the scene before are closed when it begins.</summary>
public sealed class OverlayParent() : ScreenParent<OverlayHandler>(OverlayManager.Add, OverlayManager.Remove)
{
    protected override void OnCreated()
    {
        PopupManager.Clear();
        base.OnCreated();
    }
}
