namespace Zephra;

/// <summary>A social network with which the player can sign in, and their account there.</summary>
public abstract class LoginBridge
{
    public enum TYPE { NONE, FACEBOOK, APPLE, GOOGLE }

    public abstract bool IsReady { get; }

    public abstract bool IsCurrentPlatformSupported { get; }

    public abstract TYPE Type { get; }
    public string TypeName => $"{Type}";

    /// <summary>The id of the social account, which isn't secret. Empty while the player isn't signed in.</summary>
    public abstract string UniqueId { get; }

    public bool IsLoggedIn => UniqueId != "";

    /// <summary>The player's name in the network, or null if the network doesn't tell it.</summary>
    public virtual string? DisplayName => null;
    public virtual string? Email => null;

    /// <summary>Asks the player to sign in, unless they already have. Returns false if they refuse or if there's no answer.</summary>
    public abstract Task<bool> Login(CancellationToken cancel = default);

    /// <summary>Whether the player has to go on in the browser now.</summary>
    public bool IsInBrowser { get; protected set; }

    /// <summary>Opens the network's sign-in page again, in case the player has closed it.</summary>
    public virtual void Browse() { }

    public abstract void Logout();

    public virtual void Reset() => Logout();

    public virtual Task<string[]> GetFriends() => Task.FromResult<string[]>([]);

    /// <summary>Returns the token that proves that the social account is the player's.</summary>
    public virtual string GetAccessToken() => "";
}
