/*
 * Logs the hub and the calling method's name, then passes the listeners to IHandler.Call one by
 * one; without listeners, nothing is called.
 */
using System.Runtime.CompilerServices;

namespace QarthModule.SceneBase;

static class Publishing
{
    /// Calls the listeners of a hub's event.
    public static void Publish(this Action? listeners, string hub, [CallerMemberName] string name = "")
    {
        Debugger.Verbose($"{hub}.{name} START");
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) IHandler.Call(listener);
    }
}
