namespace QarthPlatform.Trovan.Kit;

/// <summary>The base of the team screens' popups: they have sounds of their own, and a closed one is gone.</summary>
public abstract class BasePopupHandler<TAnswer> : Zephra.BasePopupHandler<TAnswer>
{
    protected override bool IsDestroyAfterClose => true;
    protected override string? EnterSound => "trovan_popup";
    protected override string? LeaveSound => null;
    protected override string ButtonSound => "trovan_button_click";

    /// <summary>Whether a tap beside the popup closes it.</summary>
    protected virtual bool HandleClickOutside => false;

    public override void OnDidLeave() => KzSoundHelper.Play("trovan_popup");

    /// <summary>Called with a tap on the curtain.</summary>
    protected void OnClickOutside(SceneObject curtain)
    {
        if (HandleClickOutside) OnEscape();
    }

    /// <summary>Closes the popup when what it was about is gone. Popups above it close before.</summary>
    protected async Task CloseInTurn()
    {
        await After.Until(() => CanPress, Leaving);
        ClosePopup();
    }

    /// <summary>For a close button.</summary>
    protected void OnClickClose(SceneObject button) => Answer();
}
