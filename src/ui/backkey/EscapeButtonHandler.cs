using QarthPlatform.Trovan.Kit;

namespace QarthModule.Lumio;

/// <summary>
/// Hands the back key to one screen: the top popup or, where none is open, the page. What lies above all popups listens by itself, and a
/// list or bubble that is open closes before. While the game is busy the key is lost.
/// </summary>
public sealed class EscapeButtonHandler : SingletonComponent<EscapeButtonHandler>, IFrame
{
    /// <summary>The last one is on top.</summary>
    readonly List<IEscapeListener> listeners = [];

    static bool IsBusy => PopupManager.IsChanging || PageManager.IsChanging || ScreenLock.IsLock || ScreenMultiLock.IsLock;

    int lockCount;

    // ---- For what is neither a page nor a popup; it hears the key also while the game below is busy ----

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
        if (lockCount > 0 || !Keyboard.WasReleased(Key.Escape)) return;
        if (listeners is [.., var above])
        {
            above.OnEscape();
            return;
        }
        if (IsBusy) return;
        if (DropDown.Opened is { IsOn: true } list)
        {
            list.Close();
            return;
        }
        if (HoverBubble.Opened is { } bubble)
        {
            bubble.Hide();
            return;
        }
        IEscapeListener? top = PopupManager.CurrentPopup;
        top ??= PageManager.CurrentPage;
        top?.OnEscape();
    }
}
