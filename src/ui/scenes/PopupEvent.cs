namespace QarthModule.SceneBase;

/// <summary>Tells of every popup's show and close.</summary>
public sealed class PopupEvent : ScreenEvent<PopupEvent>;
