namespace QarthModule.Lumio;

/// A popup as its manager sees it.
public interface IPopupHandler : IHandler, IEscapeListener
{
    void Show();
    void Hide();

    /// The name of its object, by which it's opened.
    string GetName();

    /// It's shown now.
    bool IsActivePopup();

    /// The highest order that something of it is drawn at.
    int GetSortingOrder();

    /// Lifts everything by so much above where it's at home.
    void AddSortingOrder(int order);
    void ResetSortingOrder();

    IPopupAnimation? GetAnimation();

    /// Moving in or out now; buttons and the back key then wait.
    bool IsPlayingAnimation { get; set; }
}
