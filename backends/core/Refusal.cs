namespace Zephra.Backends;

/// <summary>Ends a request that the service refuses, and tells the game the exact reason.</summary>
public sealed class Refusal(string reason, string result = "failure") : Exception(reason)
{
    public string Result => result;
}
