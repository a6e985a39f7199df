using System.Net;

namespace Zephra.Backends;

/// <summary>
/// Who sends a request: a player, or without a session an IP address. Rate limits count a player's requests to each service, and those from
/// an address to each path: who creates accounts without end then can't keep others from logging in.
/// </summary>
sealed record Caller(string Scope, string? User, IPAddress? Address)
{
    public static Caller Of(HttpContext http) => http.Features.Get<Caller>()!;
}
