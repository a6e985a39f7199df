namespace QarthModule.Lumio;

public interface IPopupMemoryPolicy
{
    /// <summary>Null where there is no such popup. It's hidden at first.</summary>
    IPopupHandler? LoadPopup(string popupName);

    /// <summary>False where it wasn't loaded here.</summary>
    bool DestroyPopup(string popupName);
}
