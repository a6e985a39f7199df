namespace Zephra.Backends;

/// <summary>Ends a request that makes no sense to the service: the game hears the exact reason.</summary>
public sealed class Refusal(string reason, string result = "failure") : Exception(reason)
{
    public string Result => result;
}
