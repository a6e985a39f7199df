namespace QarthModule.SceneBase;

/// For whoever wants to hear of every popup's show and close without knowing the screens.
public static class PopupEvent
{
    public static event Action? OnWillEnter, OnDidEnter, OnWillLeave, OnDidLeave;

    public static void PublishOnWillEnter() => OnWillEnter.Publish(nameof(PopupEvent));
    public static void PublishOnDidEnter() => OnDidEnter.Publish(nameof(PopupEvent));
    public static void PublishOnWillLeave() => OnWillLeave.Publish(nameof(PopupEvent));
    public static void PublishOnDidLeave() => OnDidLeave.Publish(nameof(PopupEvent));
}
