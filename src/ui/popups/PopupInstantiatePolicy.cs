/*
 * Keeps one instance for each name and hands it out again until DestroyPopup forgets it; the next
 * load then builds a new one.
 */
namespace QarthModule.Lumio;

/// <summary>Builds popups from their templates. Popups stay when the scene changes.</summary>
public sealed class PopupInstantiatePolicy : IPopupMemoryPolicy
{
    readonly Dictionary<string, SceneObject> popupInstances = [];
    SceneObject? popupParent;

    public IPopupHandler? LoadPopup(string popupName)
    {
        if (!popupInstances.TryGetValue(popupName, out var instance))
        {
            instance = Templates.Build(popupName);
            // Covers both an unknown name and an object without a handler. Neither is stored, so a
            // later call tries again.
            if (instance?.Get<IPopupHandler>() == null) return null;
            instance.Active = false;
            if (popupParent == null) World.Keep(popupParent = new("Popup Parent"));
            popupParent.Add(instance);
            popupInstances.Add(popupName, instance);
        }
        return instance.Get<IPopupHandler>();
    }

    public bool DestroyPopup(string popupName)
    {
        // On false, PopupManager keeps the popup registered.
        if (!popupInstances.Remove(popupName, out var instance)) return false;
        instance.Destroy();
        return true;
    }
}
