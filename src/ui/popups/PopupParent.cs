namespace QarthModule.Lumio;

public sealed class PopupParent() : ScreenParent<PopupHandler>(PopupManager.Add, PopupManager.Remove)
{
    /// <summary>Hides the popup in its own way: a <see cref="CanvasPopupHandler"/> stays active.</summary>
    protected override void Hide(PopupHandler popup) => popup.Hide();
}
