namespace Zephra;

/// Work for the main thread and for later, for those who have no object of their own to run it.
public static class TaskManager
{
    /// At once where this is the main thread, else in the next frame. What comes from outside of the game goes this way.
    public static void ExecuteOnMainThread(Action act)
    {
        if (Loop.IsMainThread) act();
        else Loop.Post(act);
    }

    /// After so many frames; at once where that is none.
    public static void DoNextFrame(Action act, int yieldCount = 1)
    {
        Wait().Forget();

        async Task Wait()
        {
            for (; yieldCount > 0; yieldCount--) await After.Frame();
            act();
        }
    }
}
