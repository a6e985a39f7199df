namespace Zephra;

/// <summary>Brings calls from outside of the game, on whatever thread they come, to the main thread.</summary>
public static class TaskManager
{
    /// <summary>At once where this is the main thread, else in this frame or the next one.</summary>
    public static void ExecuteOnMainThread(Action act)
    {
        if (Loop.IsMainThread) act();
        else Loop.Post(act);
    }
}
