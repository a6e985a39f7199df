namespace Zephra;

/// <summary>
/// Calls listeners in a fixed order when the window gains or loses the focus, when the game is paused, and when the program ends. Code for
/// which the order doesn't matter uses the events of <see cref="App"/>.
/// </summary>
public static class ApplicationEventHelper
{
    static readonly PerRun<HashSet<IApplicationEventListener>> listeners = new(Listen);

    static readonly PerRun<HashSet<IOnGUIListener>> guiListeners = new(() =>
    {
        Draw().Forget();
        return [];
    });

    static HashSet<IApplicationEventListener> Listen()
    {
        App.Focused += focused => Notify(listener => listener.OnApplicationFocus(focused));
        App.Paused += paused => Notify(listener => listener.OnApplicationPause(paused));
        App.Quitting += () => Notify(listener => listener.OnApplicationQuit());
        return [];
    }

    public static void AddListener(IApplicationEventListener listener) => listeners.Value.Add(listener);
    public static void RemoveListener(IApplicationEventListener listener) => listeners.Value.Remove(listener);

    public static void AddGuiListener(IOnGUIListener listener) => guiListeners.Value.Add(listener);
    public static void RemoveGuiListener(IOnGUIListener listener) => guiListeners.Value.Remove(listener);

    static async Task Draw()
    {
        while (true)
        {
            await After.Frame();
            foreach (var listener in guiListeners.Value.ToArray()) Guard.Try(listener.OnGUI, $"{listener}");
        }
    }

    static void Notify(Action<IApplicationEventListener> call)
    {
        foreach (var listener in listeners.Value.OrderBy(listener => listener.callbackOrder).ToArray())
            Guard.Try(() => call(listener), $"{listener}");
    }
}
