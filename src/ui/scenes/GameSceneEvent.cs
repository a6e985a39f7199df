namespace QarthModule.SceneBase;

/// <summary>Raises events for every page that opens or closes.</summary>
public sealed class GameSceneEvent : ScreenEvent<GameSceneEvent>;
