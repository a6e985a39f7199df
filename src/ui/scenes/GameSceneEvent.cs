namespace QarthModule.SceneBase;

/// Tells of every page change.
public sealed class GameSceneEvent : ScreenEvent<GameSceneEvent>;
