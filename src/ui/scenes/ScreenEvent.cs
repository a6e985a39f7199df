/*
 * Keeps listeners for the moments before and after a screen enters or leaves. Each hub derives
 * from this class with itself as THub; static fields exist once per type argument, so pages and
 * popups don't share listeners. The Publish methods notify listeners only, whereas the Tell
 * methods call the leaving screen's own handler first.
 */
using System.Runtime.CompilerServices;

namespace QarthModule.SceneBase;

/// <summary>Raises events for all screens of one kind, so that listeners needn't know each screen.</summary>
public abstract class ScreenEvent<THub>
{
    static readonly PerRun<Action?> willEnter = new(), didEnter = new(), willLeave = new(), didLeave = new();

    public static event Action? OnWillEnter { add => willEnter.Value += value; remove => willEnter.Value -= value; }
    public static event Action? OnDidEnter { add => didEnter.Value += value; remove => didEnter.Value -= value; }
    public static event Action? OnWillLeave { add => willLeave.Value += value; remove => willLeave.Value -= value; }
    public static event Action? OnDidLeave { add => didLeave.Value += value; remove => didLeave.Value -= value; }

    public static void PublishOnWillEnter() => Publish(willEnter.Value);
    public static void PublishOnDidEnter() => Publish(didEnter.Value);
    public static void PublishOnWillLeave() => Publish(willLeave.Value);
    public static void PublishOnDidLeave() => Publish(didLeave.Value);

    /// <summary>Tells the screen itself first, then all listeners.</summary>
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

    /// <summary>
    /// The compiler passes the calling method's name, so the log reads, for example,
    /// "PopupEvent.PublishOnDidEnter START". Calling this from a new helper would log the helper's
    /// name.
    /// </summary>
    static void Publish(Action? listeners, [CallerMemberName] string name = "")
    {
        Debugger.Verbose($"{typeof(THub).Name}.{name} START");
        listeners.Call();
    }
}
