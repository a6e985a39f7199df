using System.Net;

namespace Zephra.Backends;

/// <summary>
/// The sender of a request: a player, or an IP address if there's no session. A player's requests are limited for each service. Requests
/// from an address are limited for each path, so that somebody who creates accounts without end can't keep others at the same address from
/// logging in.
/// </summary>
sealed record Caller(string Scope, string? User, IPAddress? Address)
{
    public static Caller Of(HttpContext http) => http.Features.Get<Caller>()!;
}
