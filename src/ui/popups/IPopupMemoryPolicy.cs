namespace QarthModule.Lumio;

public interface IPopupMemoryPolicy
{
    /// <summary>Returns the popup of this name, or null if there's none. The first call builds it, still hidden.</summary>
    IPopupHandler? LoadPopup(string popupName);

    /// <summary>Returns false if the popup wasn't loaded by this policy.</summary>
    bool DestroyPopup(string popupName);
}
