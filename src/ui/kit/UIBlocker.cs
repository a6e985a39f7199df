namespace QarthPlatform.Trovan.Kit;

/// <summary>Darkens everything below a popup or bubble and catches presses there. It's shown and hidden together with its target.</summary>
public static class UIBlocker
{
    const string Name = "Trovan_UIBlocker";
    const float Alpha = 0.8f, FadeSeconds = 0.2f;

    /// <summary>In seconds. If a blocker follows another one within this time, it doesn't fade in: the screen would flicker.</summary>
    const double Pause = 0.5;

    static double lastHideTime = double.MinValue;

    /// <summary>Adds a blocker to the target. The callback is called when the blocker is tapped.</summary>
    public static void Setup(SceneObject target, Action onClick, int sortingOrder)
    {
        target.Find(Name)?.Destroy();
        var curtain = new Curtain { KeepsView = true };
        var screen = Canvas.Screen(Name, sortingOrder);
        screen.Add(curtain);
        screen.Add(new CurtainTap(_ => onClick()));
        screen.SetParent(target, keepWorldPlace: true);
        curtain.Fall(Alpha, Clock.SinceStart - lastHideTime < Pause ? 0 : FadeSeconds);
    }

    public static void Hide(SceneObject target)
    {
        if (target.Find(Name) is not { } screen) return;
        screen.Destroy();
        lastHideTime = Clock.SinceStart;
    }
}
