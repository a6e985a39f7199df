using System.Runtime.CompilerServices;

namespace Zephra.Engine;

/// <summary>Runs code that may fail. An exception is logged, together with the code that threw it, and the game goes on.</summary>
public static class Guard
{
    /// <summary>Runs an action. Returns whether it ended without an exception.</summary>
    public static bool Try(Action action, [CallerArgumentExpression(nameof(action))] string what = "") =>
        Try(what, action, action => action());

    /// <summary>Runs an async action. Returns whether it ended without an exception.</summary>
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

    /// <summary>Calls an action with its target as the argument, so that no closure is allocated. Meant for calls in every frame.</summary>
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
