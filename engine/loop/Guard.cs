using System.Runtime.CompilerServices;

namespace Zephra.Engine;

/// <summary>Tries what may fail: that costs a line in the log, which says what was tried, and the game goes on.</summary>
public static class Guard
{
    /// <summary>False where it failed.</summary>
    public static bool Try(Action action, [CallerArgumentExpression(nameof(action))] string what = "") =>
        Try(what, action, static action => action());

    /// <summary>The same for work that takes its time.</summary>
    public static async Task<bool> Try(Func<Task> action, [CallerArgumentExpression(nameof(action))] string what = "")
    {
        try
        {
            await action();
            return true;
        }
        catch (Exception e)
        {
            return Report(what, e);
        }
    }

    /// <summary>For what is called again and again: it needs no closure.</summary>
    internal static bool Try<T>(T target, Action<T> call) => Try(target, target, call);

    internal static bool Try<T>(object? what, T target, Action<T> call)
    {
        try
        {
            call(target);
            return true;
        }
        catch (Exception e)
        {
            return Report(what, e);
        }
    }

    static bool Report(object? what, Exception e)
    {
        Log.Error($"{(what is Delegate named ? NameOf(named) : what)} failed", e);
        return false;
    }

    public static string NameOf(Delegate action) => $"{action.Method.DeclaringType?.Name}.{action.Method.Name}";
}
