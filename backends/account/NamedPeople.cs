using Microsoft.AspNetCore.Identity;

namespace Zephra.Backends;

/// <summary>
/// Who can sign in where the services are shared: whoever has chosen a name and a password there. Their ids begin with @, so nobody gets
/// that of a sample person, to whom somebody's game may be linked since the services asked for no password.
/// </summary>
sealed class NamedPeople(Backend home)
{
    /// <summary>In characters.</summary>
    public const int LongestName = 40, ShortestPassword = 8, LongestPassword = 200;

    /// <summary>Why somebody isn't let in; the page has a text for each.</summary>
    public const string Wrong = "wrong", Taken = "taken", Busy = "busy";

    public sealed record Person(string Name, string PasswordHash);

    readonly Shelf<Person> people = new(home.Store, "social account");
    readonly PasswordHasher<string> hasher = new();

    public Person? Find(string id) => people.Find(id);

    /// <summary>
    /// Signs somebody in, and makes him a new person first if he says that he's new. Returns the person's id, or why he isn't let in.
    /// Hashing a password takes long, so other requests don't wait for it.
    /// </summary>
    public (string? Id, string? Trouble) Enter(string name, string password, bool isNew)
    {
        name = name.Trim();
        string id = $"@{name.ToLowerInvariant()}";
        if (name.Length is 0 or > LongestName || password.Length is < ShortestPassword or > LongestPassword) return (null, Wrong);
        if (!home.RateLimits.Try(id)) return (null, Busy);
        if (home.InTurn(() => people.Find(id)) is { } known)
            return hasher.VerifyHashedPassword(id, known.PasswordHash, password) != PasswordVerificationResult.Failed ? (id, null)
                : (null, isNew ? Taken : Wrong);
        if (!isNew) return (null, Wrong);
        var person = new Person(name, hasher.HashPassword(id, password));
        return home.InTurn(() => people.Find(id) ?? people.Put(id, person)) == person ? (id, null) : (null, Taken);
    }
}
