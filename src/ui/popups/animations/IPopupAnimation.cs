namespace QarthModule.Lumio;

/// <summary>The way in which a popup appears and disappears: a component on its object, or one animation for all popups.</summary>
public interface IPopupAnimation
{
    Task AnimationIn();
    Task AnimationOut();
}

/// <summary>An animation that replaces those of some popups. Its two methods say for which popups it does.</summary>
public interface IGlobalPopupAnimation : IPopupAnimation
{
    bool CanAnimateIn(string popupName);
    bool CanAnimateOut(string popupName);
}
