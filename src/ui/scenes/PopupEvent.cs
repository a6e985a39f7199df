namespace QarthModule.SceneBase;

/// Tells of every popup's show and close.
public sealed class PopupEvent : ScreenEvent<PopupEvent>;
