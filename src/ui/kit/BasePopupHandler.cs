namespace QarthPlatform.Trovan.Kit;

/// The base of the team screens' popups.
public abstract class BasePopupHandler : PopupHandler
{
    /// Ends what was begun for the popup when it leaves.
    protected CancellationTokenSource PopupCts { get; private set; } = new();

    /// Whether a tap beside the popup closes it.
    protected virtual bool HandleClickOutside => false;

    protected virtual bool CanEscape => !ScreenLock.IsLock && !ScreenMultiLock.IsLock && PopupManager.CurrentPopup == this;

    public override void OnWillEnter(object? param)
    {
        KzSoundHelper.Play("trovan_popup");
        PopupCts = new();
    }

    public override void OnWillLeave() => PopupCts.Cancel();
    public override void OnDidLeave() => KzSoundHelper.Play("trovan_popup");

    public override void OnEscape()
    {
        if (CanEscape) PopupUtility.Close();
    }

    /// For the curtain.
    protected void OnClickOutside(SceneObject curtain)
    {
        if (HandleClickOutside) OnEscape();
    }

    /// For a close button.
    protected void OnClickClose(SceneObject button) => Close(null);

    protected static void Close(object? result)
    {
        KzSoundHelper.Play("trovan_button_click");
        PopupUtility.Close(result);
    }
}
