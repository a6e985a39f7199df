namespace QarthModule.Lumio;

public sealed class PopupParent() : ScreenParent<PopupHandler>(PopupManager.Add, PopupManager.Remove)
{
    /// <summary>Lets each popup hide itself: some only become invisible, and stay active.</summary>
    protected override void Hide(PopupHandler popup) => popup.Hide();
}
