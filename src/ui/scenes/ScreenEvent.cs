using System.Runtime.CompilerServices;

namespace QarthModule.SceneBase;

/// <summary>Tells of all screens of a kind, for listeners that don't know them.</summary>
public abstract class ScreenEvent<THub>
{
    static ScreenEvent() => World.Emptied += static () => OnWillEnter = OnDidEnter = OnWillLeave = OnDidLeave = null;

    public static event Action? OnWillEnter, OnDidEnter, OnWillLeave, OnDidLeave;

    public static void PublishOnWillEnter() => Publish(OnWillEnter);
    public static void PublishOnDidEnter() => Publish(OnDidEnter);
    public static void PublishOnWillLeave() => Publish(OnWillLeave);
    public static void PublishOnDidLeave() => Publish(OnDidLeave);

    /// <summary>The screen itself hears it first.</summary>
    public static void TellWillLeave(IHandler screen)
    {
        Guard.Try(screen.OnWillLeave);
        PublishOnWillLeave();
    }

    public static void TellDidLeave(IHandler screen)
    {
        Guard.Try(screen.OnDidLeave);
        PublishOnDidLeave();
    }

    static void Publish(Action? listeners, [CallerMemberName] string name = "")
    {
        Debugger.Verbose($"{typeof(THub).Name}.{name} START");
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Guard.Try(listener);
    }
}
