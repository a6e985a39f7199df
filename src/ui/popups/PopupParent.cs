namespace QarthModule.Lumio;

public sealed class PopupParent() : ScreenParent<PopupHandler>(PopupManager.Add, PopupManager.Remove)
{
    /// <summary>Hides the popups, except those that go on with what they do.</summary>
    protected override void Hide(PopupHandler popup) => popup.Hide();
}
