namespace QarthModule.Lumio;

public sealed class PopupParent() : ScreenParent<PopupHandler>(PopupManager.Add, PopupManager.Remove)
{
    /// Some popups go on with what they do.
    protected override void Hide(PopupHandler popup) => popup.Hide();
}
