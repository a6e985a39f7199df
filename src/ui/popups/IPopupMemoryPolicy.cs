namespace QarthModule.Lumio;

public interface IPopupMemoryPolicy
{
    /// <summary>Finds or builds the popup with this name. It's hidden at first. Returns null if there's no such popup.</summary>
    IPopupHandler? LoadPopup(string popupName);

    /// <summary>Destroys the popup, or returns it to its pool. Returns false if it didn't come from this policy.</summary>
    bool DestroyPopup(string popupName);
}
