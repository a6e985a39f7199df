namespace QarthModule.SceneBase;

/// For whoever wants to hear of every page change without knowing the screens.
public static class GameSceneEvent
{
    public static event Action? OnWillEnter, OnDidEnter, OnWillLeave, OnDidLeave;

    public static void PublishOnWillEnter() => OnWillEnter.Publish(nameof(GameSceneEvent));
    public static void PublishOnDidEnter() => OnDidEnter.Publish(nameof(GameSceneEvent));
    public static void PublishOnWillLeave() => OnWillLeave.Publish(nameof(GameSceneEvent));
    public static void PublishOnDidLeave() => OnDidLeave.Publish(nameof(GameSceneEvent));
}
