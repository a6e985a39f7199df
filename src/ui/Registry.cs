namespace QarthModule.Lumio;

/// <summary>Registers screens by their names, for the managers of pages, popups and overlays.</summary>
static class Registry
{
    /// <summary>Adds a screen. Returns false, and logs an error, if the name is taken.</summary>
    public static bool Register<T>(this Dictionary<string, T> screens, string name, T screen)
    {
        if (screens.TryAdd(name, screen)) return true;
        Debugger.Error($"There are two screens \"{name}\"");
        return false;
    }
}
