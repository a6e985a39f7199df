namespace Zephra;

/// Brings calls from outside of the game, on whatever thread they come, to the main thread.
public static class TaskManager
{
    /// At once where this is the main thread, else in this frame or the next one.
    public static void ExecuteOnMainThread(Action act)
    {
        if (Loop.IsMainThread) act();
        else Loop.Post(act);
    }
}
