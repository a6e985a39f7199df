namespace QarthPlatform.Trovan.Kit;

/// <summary>Dims what lies below a popup or a bubble and catches the pointer there. It comes and goes with its target.</summary>
public static class UIBlocker
{
    const string Name = "Trovan_UIBlocker";
    const float Alpha = 0.8f, FadeSeconds = 0.2f;

    /// <summary>One that follows the last so soon, in seconds, is there at once: the screen doesn't flicker.</summary>
    const double Pause = 0.5;

    static double lastHideTime = double.MinValue;

    /// <summary>A tap on it calls back.</summary>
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
