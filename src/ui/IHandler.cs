namespace QarthModule.Lumio;

/// The life of a screen: a page, popup or overlay.
public interface IHandler
{
    /// It can be seen and is about to move in; the parameter comes from whoever opens it.
    void OnWillEnter(object? param);
    void OnDidEnter(object? param);

    /// It's about to move out.
    void OnWillLeave();
    /// It's about to be hidden.
    void OnDidLeave();

    /// Calls a hook. A failing one costs a log line and not the change that it's called in; false then.
    static bool Call(Action hook)
    {
        try
        {
            hook();
            return true;
        }
        catch (Exception e)
        {
            Debugger.Error("A screen failed", e);
            return false;
        }
    }

    /// The same for an animation.
    static async Task Await(Func<Task> animation)
    {
        try
        {
            await animation();
        }
        catch (Exception e)
        {
            Debugger.Error("A screen's animation failed", e);
        }
    }
}
