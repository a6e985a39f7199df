namespace QarthPlatform.Trovan.Kit;

/// <summary>The base of popups with the sounds of the team pages. These popups are destroyed when they're closed.</summary>
public abstract class BasePopupHandler<TAnswer> : Zephra.BasePopupHandler<TAnswer>
{
    protected override bool IsDestroyAfterClose => true;
    protected override string? EnterSound => "trovan_popup";
    protected override string? LeaveSound => null;
    protected override string ButtonSound => "trovan_button_click";

    /// <summary>Whether a tap beside the popup closes it.</summary>
    protected virtual bool HandleClickOutside => false;

    public override void OnDidLeave() => KzSoundHelper.Play("trovan_popup");

    /// <summary>Called when the player taps beside the popup.</summary>
    protected void OnClickOutside(SceneObject curtain)
    {
        if (HandleClickOutside) OnEscape();
    }

    /// <summary>
    /// Closes the popup as soon as those above it have closed. Used when the player may no longer do what the popup is for.
    /// </summary>
    protected async Task CloseInTurn()
    {
        await After.Until(() => CanPress, Leaving);
        ClosePopup();
    }

    protected void OnClickClose(SceneObject button) => Answer();
}
