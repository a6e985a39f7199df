namespace QarthModule.Lumio;

/// <summary>
/// Hands the back key to what is on top: a list or bubble that is open, the last popup, or the page. While a screen comes or goes the key
/// is lost.
/// </summary>
public sealed class EscapeButtonHandler : SingletonComponent<EscapeButtonHandler>, IFrame
{
    /// <summary>The page is the first, the last one is on top.</summary>
    readonly List<IEscapeListener> listeners = [];

    int lockCount;

    public void PushListener(IEscapeListener listener) => listeners.Add(listener);

    public void PopListener()
    {
        if (listeners.Count > 0) listeners.RemoveAt(listeners.Count - 1);
    }

    /// <summary>Counted from the lowest one.</summary>
    public void Insert(int position, IEscapeListener listener) => listeners.Insert(position, listener);

    public void Remove(int position) => listeners.RemoveAt(position);
    public void Remove(IEscapeListener listener) => listeners.Remove(listener);
    public void ClearListeners() => listeners.Clear();

    // ---- Nobody hears it until each lock has been taken back ----

    public void Lock() => lockCount++;
    public void Unlock() => lockCount--;

    public void OnFrame()
    {
        if (lockCount > 0 || PopupManager.IsChanging || PageManager.IsChanging || !Keyboard.WasReleased(Key.Escape)) return;
        if (listeners is [.., var top] && !IsLocked(top)) top.OnEscape();
    }

    /// <summary>The locks of the screen are for pages and popups. What stands above them, such as an advertisement, can be left.</summary>
    static bool IsLocked(IEscapeListener top) => top is IHandler && (ScreenLock.IsLock || ScreenMultiLock.IsLock);
}
