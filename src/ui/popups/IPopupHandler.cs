namespace QarthModule.Lumio;

/// <summary>The members of a popup that the popup manager uses.</summary>
public interface IPopupHandler : IHandler, IEscapeListener
{
    void Show();
    void Hide();

    /// <summary>Returns the name of the popup's object, by which the popup is opened.</summary>
    string GetName();

    /// <summary>Whether the popup is shown now.</summary>
    bool IsActivePopup();

    /// <summary>Returns the highest sorting order of anything on the popup.</summary>
    int GetSortingOrder();

    /// <summary>Adds a number to the original sorting order of everything on the popup.</summary>
    void AddSortingOrder(int order);
    void ResetSortingOrder();

    IPopupAnimation? GetAnimation();

    /// <summary>Whether the popup is moving in or out. Its buttons and Escape do nothing meanwhile.</summary>
    bool IsPlayingAnimation { get; set; }
}
