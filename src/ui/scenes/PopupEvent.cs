namespace QarthModule.SceneBase;

/// <summary>Raises events for every popup that opens or closes.</summary>
public sealed class PopupEvent : ScreenEvent<PopupEvent>;
