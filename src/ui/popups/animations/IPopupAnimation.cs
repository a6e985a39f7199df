namespace QarthModule.Lumio;

/// <summary>The way in which a popup appears and disappears: a component on its object, or one animation for all popups.</summary>
public interface IPopupAnimation
{
    Task AnimationIn();
    Task AnimationOut();
}

/// <summary>An animation that replaces some popups' own animations. CanAnimateIn and CanAnimateOut choose these popups.</summary>
public interface IGlobalPopupAnimation : IPopupAnimation
{
    bool CanAnimateIn(string popupName);
    bool CanAnimateOut(string popupName);
}
