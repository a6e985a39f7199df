namespace Zephra;

/// The base of the game's popups: each closes itself with a result for whoever opened it.
public abstract class BasePopupHandler : PopupHandler
{
    /// Whether the next show starts from the template again. Popups that a scene brings along always stay.
    protected abstract bool IsDestroyAfterClose { get; }

    /// It's on top, at rest and not locked: its buttons and the back key may act.
    protected bool CanPress => !IsPlayingAnimation && PopupManager.CurrentPopup == this && !ScreenMultiLock.IsLock;

    /// What a button does that closes it.
    protected void Answer(object? result = null)
    {
        if (!CanPress) return;
        KzSoundHelper.Play("btn");
        ClosePopup(result);
    }

    /// Closes the top popup, so only that one calls it.
    protected virtual void ClosePopup(object? param = null) => PopupManager.Close(param, IsDestroyAfterClose);
}
