namespace QarthModule.Lumio;

/// How a popup comes and goes: a component on its object, or one for all popups.
public interface IPopupAnimation
{
    Task AnimationIn();
    Task AnimationOut();
}

/// Takes the place of those popups' own animations that it names.
public interface IGlobalPopupAnimation : IPopupAnimation
{
    bool CanAnimateIn(string popupName);
    bool CanAnimateOut(string popupName);
}
