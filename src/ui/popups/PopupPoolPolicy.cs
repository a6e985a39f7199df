/*
 * Borrows one pooled object for each name and reuses it until DestroyPopup gives it back.
 */
namespace QarthModule.Lumio;

/// <summary>Takes popups from the <see cref="Pool"/> and returns them there. Popups stay when the scene changes.</summary>
public sealed class PopupPoolPolicy : IPopupMemoryPolicy
{
    readonly Dictionary<string, SceneObject> popupInstances = [];

    public IPopupHandler? LoadPopup(string popupName)
    {
        if (!popupInstances.TryGetValue(popupName, out var instance))
        {
            if (!Pool.Contains(popupName)) return null;
            popupInstances.Add(popupName, instance = Pool.GetItem(popupName));
            // PopupManager refuses to show a popup that is already active, so it must start
            // hidden.
            instance.Active = false;
            World.Keep(instance);
        }
        return instance.Get<IPopupHandler>();
    }

    public bool DestroyPopup(string popupName)
    {
        // Forgetting the instance first makes the next load ask the pool again.
        if (!popupInstances.Remove(popupName, out var instance)) return false;
        Pool.AbandonImmediate(instance);
        return true;
    }
}
