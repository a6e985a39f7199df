using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Zephra.Backends;

/// <summary>Who is who: login gives a player a key, and every other service knows him by it. Ids in a request prove nothing.</summary>
public sealed class Sessions(Store store)
{
    /// <summary>
    /// How many sessions a player may have: a new one then ends his oldest. Each start of his game opens two, and the game renews one that
    /// has ended too early.
    /// </summary>
    const int MostPerPlayer = 20;

    sealed record Session(string UserId, DateTime Opened);

    /// <summary>By the keys' hashes: whoever reads the file can't go on with anybody's session.</summary>
    readonly Shelf<Session> sessions = new(store, "session", static session => session.UserId);

    public string Open(string userId)
    {
        foreach (var (hash, _) in sessions.Of(userId).OrderByDescending(static session => session.Value.Opened).Skip(MostPerPlayer - 1))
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

    /// <summary>A random text that nobody can guess.</summary>
    public static string Secret() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(24));

    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
