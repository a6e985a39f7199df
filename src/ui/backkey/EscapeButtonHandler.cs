namespace QarthModule.Lumio;

/// Hands the back key to one screen: the top popup or, where none is open, the page. A list that is open on it closes before.
/// While the game is busy the key is lost.
public sealed class EscapeButtonHandler : SingletonComponent<EscapeButtonHandler>, IFrame
{
    static bool IsBusy => PopupManager.IsChanging || PageManager.IsChanging || ScreenLock.IsLock || ScreenMultiLock.IsLock;

    public void OnFrame()
    {
        if (!Keyboard.WasReleased(Key.Escape)) return;
        if (CheatPadManager.IsActive)
        {
            CheatPadManager.CloseCheatPad();
            return;
        }
        if (IsBusy) return;
        if (DropDown.Opened is { IsOn: true } list)
        {
            list.Close();
            return;
        }
        IEscapeListener? top = PopupManager.CurrentPopup;
        top ??= PageManager.CurrentPage;
        top?.OnEscape();
    }
}
