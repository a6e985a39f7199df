namespace QarthModule.Lumio;

/// <summary>A popup as its manager sees it.</summary>
public interface IPopupHandler : IHandler, IEscapeListener
{
    void Show();
    void Hide();

    /// <summary>The name of its object, by which it's opened.</summary>
    string GetName();

    /// <summary>It's shown now.</summary>
    bool IsActivePopup();

    /// <summary>The highest order that something of it is drawn at.</summary>
    int GetSortingOrder();

    /// <summary>Lifts everything by so much above where it's at home.</summary>
    void AddSortingOrder(int order);
    void ResetSortingOrder();

    IPopupAnimation? GetAnimation();

    /// <summary>Moving in or out now; buttons and the back key then wait.</summary>
    bool IsPlayingAnimation { get; set; }
}
