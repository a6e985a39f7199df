namespace QarthModule.Lumio;

public interface IPopupMemoryPolicy
{
    /// Null where there is no such popup. It's hidden at first.
    IPopupHandler? LoadPopup(string popupName);

    /// False where it wasn't loaded here.
    bool DestroyPopup(string popupName);
}
