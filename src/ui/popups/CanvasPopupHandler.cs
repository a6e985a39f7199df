namespace QarthModule.Lumio;

/// <summary>A popup that goes on with what it does while it's hidden.</summary>
public abstract class CanvasPopupHandler : PopupHandler
{
    Fade Fade => FadeEffect.FadeOf(Owner);

    public override void Show()
    {
        Owner.Active = true;
        SetVisible(true);
    }

    public override void Hide() => SetVisible(false);

    public override bool IsActivePopup() => base.IsActivePopup() && Fade.Alpha > 0;

    void SetVisible(bool visible) => (Fade.Alpha, Fade.TakesPointer) = (visible ? 1 : 0, visible);
}
