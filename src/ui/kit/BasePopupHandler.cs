namespace QarthPlatform.Trovan.Kit;

/// The base of the team screens' popups: they have sounds of their own, and a closed one is gone.
public abstract class BasePopupHandler<TAnswer> : Zephra.BasePopupHandler<TAnswer>
{
    protected override bool IsDestroyAfterClose => true;
    protected override string? EnterSound => "trovan_popup";
    protected override string? LeaveSound => null;
    protected override string ButtonSound => "trovan_button_click";

    /// Whether a tap beside the popup closes it.
    protected virtual bool HandleClickOutside => false;

    public override void OnDidLeave() => KzSoundHelper.Play("trovan_popup");

    /// Called with a tap on the curtain.
    protected void OnClickOutside(SceneObject curtain)
    {
        if (HandleClickOutside) OnEscape();
    }

    /// Closes the popup when what it was about is gone. Popups above it close before.
    protected async Task CloseInTurn()
    {
        await After.Until(() => CanPress, Leaving);
        ClosePopup();
    }

    /// For a close button.
    protected void OnClickClose(SceneObject button) => Answer();
}
