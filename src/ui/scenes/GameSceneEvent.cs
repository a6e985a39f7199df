namespace QarthModule.SceneBase;

/// <summary>Tells of every page change.</summary>
public sealed class GameSceneEvent : ScreenEvent<GameSceneEvent>;
