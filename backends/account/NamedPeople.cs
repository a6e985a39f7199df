using System.Net;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Identity;

namespace Zephra.Backends;

/// <summary>
/// The people who can sign in on shared services, each with a name and a password. Their ids begin with @, so that nobody can register
/// under the id of a sample person.
/// </summary>
sealed class NamedPeople(Backend backend)
{
    /// <summary>The limits of names and passwords, in characters.</summary>
    public const int MaxNameLength = 40, MinPasswordLength = 8, MaxPasswordLength = 200;

    /// <summary>The length of a password that <see cref="Renew"/> makes, in hex digits.</summary>
    const int RenewedLength = 12;

    /// <summary>The reasons why somebody can't sign in. The sign-in page has a text for each.</summary>
    public const string Wrong = "wrong", Taken = "taken", Busy = "busy";

    public sealed record Person(string Name, string PasswordHash);

    readonly Shelf<Person> people = new(backend.Store, "social account");
    readonly PasswordHasher<string> hasher = new();
    readonly SemaphoreSlim hashing = new(1);

    public Person? Find(string id) => people.Find(id);

    public void Remove(string id) => people.Remove(id);

    public static string IdOf(string name) => $"@{name.Trim().ToLowerInvariant()}";

    /// <summary>Gives somebody a new password, and returns it.</summary>
    public string Renew(string id)
    {
        var known = people.Find(id) ?? throw new Refusal("nobody has this name");
        string password = RandomNumberGenerator.GetHexString(RenewedLength, lowercase: true);
        people.Put(id, known with { PasswordHash = hasher.HashPassword(id, password) });
        return password;
    }

    /// <summary>
    /// Signs somebody in, and first registers them if they say that they're new. Returns their id, or the reason why they can't sign in.
    /// </summary>
    public async Task<(string? Id, string? Trouble)> Enter(string name, string password, bool isNew, IPAddress from)
    {
        name = name.Trim();
        string id = IdOf(name);
        if (name.Length is 0 or > MaxNameLength || password.Length is < MinPasswordLength or > MaxPasswordLength) return (null, Wrong);
        using var attempt = await backend.RateLimits.Try(id, from);
        if (attempt == null) return (null, Busy);
        if (backend.InTurn(() => people.Find(id)) is { } known)
            return await Hash(() => hasher.VerifyHashedPassword(id, known.PasswordHash, password)) != PasswordVerificationResult.Failed
                && backend.InTurn(() => people.Find(id)) == known ? (id, null) : (null, isNew ? Taken : Wrong);
        if (!isNew) return (null, Wrong);
        var person = new Person(name, await Hash(() => hasher.HashPassword(id, password)));
        return backend.InTurn(() => people.Find(id) ?? people.Put(id, person)) == person ? (id, null) : (null, Taken);
    }

    /// <summary>
    /// Hashes one password at a time, on a thread of its own. This takes long on purpose: on the threads that answer requests, many
    /// sign-ins at once would hold up all players.
    /// </summary>
    async Task<T> Hash<T>(Func<T> hash)
    {
        await hashing.WaitAsync();
        try
        {
            return await Task.Factory.StartNew(hash, default, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        }
        finally
        {
            hashing.Release();
        }
    }
}
