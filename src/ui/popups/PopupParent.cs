namespace QarthModule.Lumio;

public sealed class PopupParent() : ScreenParent<PopupHandler>(PopupManager.Add, PopupManager.Remove)
{
    /// <summary>Some popups go on with what they do.</summary>
    protected override void Hide(PopupHandler popup) => popup.Hide();
}
