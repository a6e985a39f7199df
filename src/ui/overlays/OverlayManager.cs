namespace QarthModule.Lumio;

/// <summary>Opens and closes overlays by name.</summary>
public static class OverlayManager
{
    static readonly PerRun<Dictionary<string, OverlayHandler>> known = new(() => []);

    static Dictionary<string, OverlayHandler> overlays => known.Value;

    /// <summary>Registers an overlay. Returns false, and logs an error, if the name is taken.</summary>
    public static bool Add(string name, OverlayHandler overlay) => overlays.Register(name, overlay);

    public static void Remove(string name) => overlays.Remove(name);

    public static bool IsActive(string name) => overlays[name].Owner.Active;

    public static void Show(string name, object? param = null)
    {
        var overlay = overlays[name];
        if (overlay.Owner.Active) return;
        overlay.Owner.Active = true;
        overlay.OnWillEnter(param);
        overlay.OnDidEnter(param);
    }

    /// <summary>Closes an overlay. Does nothing if it's closed already, or was destroyed with its scene.</summary>
    public static void Close(string name)
    {
        if (!overlays.TryGetValue(name, out var overlay) || !overlay.Owner.Active) return;
        overlay.OnWillLeave();
        overlay.OnDidLeave();
        overlay.Owner.Active = false;
    }
}
