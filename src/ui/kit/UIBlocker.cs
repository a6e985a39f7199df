namespace QarthPlatform.Trovan.Kit;

/// <summary>Darkens everything behind a bubble, and keeps the player from pressing anything there.</summary>
public static class UIBlocker
{
    const string Name = "Trovan_UIBlocker";
    const float Alpha = 0.8f, FadeSeconds = 0.2f;

    /// <summary>
    /// If the last blocker was removed less than this number of seconds ago, a new one appears without fading in. Otherwise the screen
    /// would flicker.
    /// </summary>
    const double PauseSeconds = 0.5;

    static double lastHideTime = double.MinValue;

    /// <summary>Puts a blocker behind the target, which is the bubble. The callback is called when the player taps the blocker.</summary>
    public static void Setup(SceneObject target, Action onClick, int sortingOrder)
    {
        target.Find(Name)?.Destroy();
        var curtain = new Curtain { KeepsView = true };
        var screen = Canvas.Screen(Name, sortingOrder);
        screen.Add(curtain);
        screen.Add(new CurtainTap(_ => onClick()));
        screen.SetParent(target, keepWorldPlace: true);
        curtain.Fall(Alpha, Clock.SinceStart - lastHideTime < PauseSeconds ? 0 : FadeSeconds);
    }

    public static void Hide(SceneObject target)
    {
        if (target.Find(Name) is not { } screen) return;
        screen.Destroy();
        Button.MarkAllAsNew();
        lastHideTime = Clock.SinceStart;
    }
}
