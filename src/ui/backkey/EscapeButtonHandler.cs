namespace QarthModule.Lumio;

/// <summary>
/// Passes Escape on to the topmost part of the screen: an open list or bubble, the last popup, or the page. While a page or popup moves in
/// or out, the key does nothing.
/// </summary>
public sealed class EscapeButtonHandler : SingletonComponent<EscapeButtonHandler>, IFrame
{
    /// <summary>The listeners, from the lowest to the topmost one. The page is the lowest.</summary>
    readonly List<IEscapeListener> listeners = [];

    int lockCount;

    public void PushListener(IEscapeListener listener) => listeners.Add(listener);

    public void PopListener()
    {
        if (listeners.Count > 0) listeners.RemoveAt(listeners.Count - 1);
    }

    /// <summary>Inserts a listener at a position. The lowest listener has position 0.</summary>
    public void Insert(int position, IEscapeListener listener) => listeners.Insert(position, listener);

    public void Remove(int position) => listeners.RemoveAt(position);
    public void Remove(IEscapeListener listener) => listeners.Remove(listener);
    public void ClearListeners() => listeners.Clear();

    // ---- Escape does nothing until Unlock was called as often as Lock ----

    public void Lock() => lockCount++;
    public void Unlock() => lockCount--;

    public void OnFrame()
    {
        if (lockCount > 0 || PopupManager.IsChanging || PageManager.IsChanging || !Keyboard.WasReleased(Key.Escape)) return;
        if (listeners is not [.., var top] || IsLocked(top)) return;
        top.OnEscape();
    }

    /// <summary>
    /// Whether Escape is locked for the top listener. Screen locks only concern pages and popups: anything above them, such as an ad, can
    /// always be left.
    /// </summary>
    static bool IsLocked(IEscapeListener top) => top is IHandler && (ScreenLock.IsLock || ScreenMultiLock.IsLock);
}
