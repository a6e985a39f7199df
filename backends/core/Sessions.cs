using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Zephra.Backends;

/// <summary>
/// Tells who sends a request: a log-in gives players a key, by which every other service knows them. Ids in a request prove nothing.
/// </summary>
public sealed class Sessions(Store store)
{
    /// <summary>
    /// The most sessions that a player may have. One more ends the oldest session. Each start of the game opens one. If it has ended too
    /// early, the game opens another one.
    /// </summary>
    const int MaxPerPlayer = 20;

    sealed record Session(string UserId, DateTime Opened);

    /// <summary>The sessions by the hashes of their keys, so that somebody who reads the database can't use them.</summary>
    readonly Shelf<Session> sessions = new(store, "session", session => session.UserId);

    public string Open(string userId)
    {
        foreach (var (hash, _) in sessions.Of(userId).OrderByDescending(session => session.Value.Opened).Skip(MaxPerPlayer - 1))
            sessions.Remove(hash);
        string key = Secret();
        sessions.Put(Hash(key), new(userId, DateTime.UtcNow));
        return key;
    }

    public string? UserOf(string? key) => string.IsNullOrEmpty(key) ? null : sessions.Find(Hash(key))?.UserId;

    public void EndAll(string userId)
    {
        foreach (var (hash, _) in sessions.Of(userId)) sessions.Remove(hash);
    }

    /// <summary>Returns a random text that nobody can guess.</summary>
    public static string Secret() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(24));

    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
