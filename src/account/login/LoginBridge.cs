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

    /// <summary>What the network calls the player, and where his picture is. It may keep that to itself.</summary>
    public virtual string? DisplayName => null;
    public virtual string? Email => null;
    public virtual string? Picture => null;

    /// <summary>Asks the player, unless he is signed in. False where he refuses, or nobody answers.</summary>
    public abstract Task<bool> Login(CancellationToken cancel = default);

    /// <summary>Shows the network's page again to a player who has lost it.</summary>
    public virtual void Browse() { }

    public abstract void Logout();

    /// <summary>Forgets what this computer knows of the sign-in.</summary>
    public virtual void Reset() => Logout();

    /// <summary>The ids that the player's friends have there.</summary>
    public virtual Task<string[]> GetFriends() => Task.FromResult<string[]>([]);

    /// <summary>What proves that the account is the player's.</summary>
    public virtual string GetAccessToken() => "";
}
