using System.Net;

namespace Zephra.Backends;

/// <summary>
/// Who asks a service: a player, or somebody without a session, of whom only the address is known. What such a one asks for counts by
/// itself: those who want an account take nothing from those who log in.
/// </summary>
sealed record Caller(string Asked, string? User, IPAddress? Address)
{
    public static Caller Of(HttpContext http) => http.Features.Get<Caller>()!;
}
