namespace Zephra.Engine;

/// Calls what may fail: that costs a log line, and the frame goes on.
static class Guard
{
    public static void Call<T>(T target, Action<T> call)
    {
        try
        {
            call(target);
        }
        catch (Exception e)
        {
            Log.Error($"{target} failed", e);
        }
    }
}
