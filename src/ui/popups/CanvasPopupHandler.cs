namespace QarthModule.Lumio;

/// <summary>The base of popups that stay active while they're hidden: they only become transparent.</summary>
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
