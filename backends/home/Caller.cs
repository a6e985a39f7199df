using System.Net;

namespace Zephra.Backends;

/// <summary>
/// Who sends a request: a player, or without a session only an IP address. Rate limits count players per service and strangers per path, so
/// that new accounts don't hold up log-ins.
/// </summary>
sealed record Caller(string Scope, string? User, IPAddress? Address)
{
    public static Caller Of(HttpContext http) => http.Features.Get<Caller>()!;
}
