namespace Zephra;

/// <summary>A social network that the player can sign in with, and his account there.</summary>
public abstract class LoginBridge
{
    public enum TYPE { NONE, FACEBOOK, APPLE, GOOGLE }

    public abstract bool IsReady { get; }

    public abstract bool IsCurrentPlatformSupported { get; }

    public abstract TYPE Type { get; }
    public string TypeName => $"{Type}";

    /// <summary>The account's own id, which is no secret; empty while the player isn't signed in.</summary>
    public abstract string UniqueId { get; }

    public bool IsLoggedIn => UniqueId != "";

    /// <summary>The network may keep these to itself.</summary>
    public virtual string? DisplayName => null;
    public virtual string? Email => null;
    public virtual string? Picture => null;

    /// <summary>Asks the player, unless he is signed in. False where he refuses, or nobody answers.</summary>
    public abstract Task<bool> Login(CancellationToken cancel = default);

    /// <summary>Shows the network's page again to a player who has lost it.</summary>
    public virtual void Browse() { }

    public abstract void Logout();

    public virtual void Reset() => Logout();

    public virtual Task<string[]> GetFriends() => Task.FromResult<string[]>([]);

    /// <summary>What proves that the account is the player's.</summary>
    public virtual string GetAccessToken() => "";
}
