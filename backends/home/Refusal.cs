namespace Zephra.Backends;

/// Ends a request that makes no sense to the service: the game hears the exact reason.
public sealed class Refusal(string reason, string result = "failure") : Exception(reason)
{
    public string Result => result;
}
