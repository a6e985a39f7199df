namespace QarthModule.Lumio;

/// <summary>How a popup comes and goes: a component on its object, or one for all popups.</summary>
public interface IPopupAnimation
{
    Task AnimationIn();
    Task AnimationOut();
}

/// <summary>Takes the place of those popups' own animations that it names.</summary>
public interface IGlobalPopupAnimation : IPopupAnimation
{
    bool CanAnimateIn(string popupName);
    bool CanAnimateOut(string popupName);
}
