namespace QarthModule.Lumio;

public interface IPopupMemoryPolicy
{
    /// <summary>Returns a hidden popup, or null if there's none with this name.</summary>
    IPopupHandler? LoadPopup(string popupName);

    /// <summary>Returns false if the popup wasn't loaded by this policy.</summary>
    bool DestroyPopup(string popupName);
}
