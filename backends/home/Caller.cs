using System.Net;

namespace Zephra.Backends;

/// <summary>Who asks a service: a player, or somebody without a session, of whom only the address is known.</summary>
sealed record Caller(string Service, string? User, IPAddress? Address)
{
    public static Caller Of(HttpContext http) => http.Features.Get<Caller>()!;
}
