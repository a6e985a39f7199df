using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;

namespace Zephra.Backends;

/// <summary>
/// Rate limits for each caller, so that nobody holds up the others or fills the disk. The game stays far below them. A caller who reaches a
/// limit is refused for a while.
/// </summary>
sealed class RateLimits : IDisposable
{
    /// <summary>The size of a caller's token bucket. A request takes one token, and another for every thousand characters.</summary>
    const int MaxTokens = 2000;

    /// <summary>The tokens that a player gets back each second.</summary>
    const int TokensForPlayers = 100;

    /// <summary>The tokens that a caller without a session gets back each second.</summary>
    const int TokensForStrangers = 5;

    /// <summary>The most accounts that can be created from one IP address at once. A whole school may begin together.</summary>
    const int MaxNewAccounts = 1000;

    /// <summary>The time after which another account can be created once <see cref="MaxNewAccounts"/> is reached.</summary>
    static readonly TimeSpan newAccountInterval = TimeSpan.FromMinutes(1);

    /// <summary>
    /// The most passwords that can be tried at once for one name from one IP address: enough for typing errors, too few to guess one. Tries
    /// from other addresses don't count, so that nobody can lock out the name's owner.
    /// </summary>
    const int MaxTries = 10;

    /// <summary>The time after which another password can be tried once <see cref="MaxTries"/> is reached.</summary>
    static readonly TimeSpan tryInterval = TimeSpan.FromMinutes(1);

    /// <summary>
    /// The most passwords that can be tried at once from one IP address, for all names together. A school class may sign in together.
    /// </summary>
    const int MaxTriesPerAddress = 200;

    /// <summary>The time after which another password can be tried once <see cref="MaxTriesPerAddress"/> is reached.</summary>
    static readonly TimeSpan addressTryInterval = TimeSpan.FromSeconds(10);

    /// <summary>
    /// The most connections that a player can have open to one service. The game keeps one or two on each of the player's computers.
    /// </summary>
    const int MaxConnections = 50;

    readonly PartitionedRateLimiter<Caller> requests = PartitionedRateLimiter.Create<Caller, Caller>(caller =>
        RateLimitPartition.GetTokenBucketLimiter(caller, caller => new()
        {
            TokenLimit = MaxTokens, TokensPerPeriod = caller.User != null ? TokensForPlayers : TokensForStrangers,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    readonly PartitionedRateLimiter<HttpContext> accounts = PartitionedRateLimiter.Create<HttpContext, (string, IPAddress)>(http =>
        RateLimitPartition.GetTokenBucketLimiter((http.Request.Path.Value!, NetworkOf(http.Connection.RemoteIpAddress!)), _ => new()
        {
            TokenLimit = MaxNewAccounts, TokensPerPeriod = 1, ReplenishmentPeriod = newAccountInterval,
        }));

    readonly PartitionedRateLimiter<(string, IPAddress)> tries =
        PartitionedRateLimiter.Create<(string, IPAddress), (string, IPAddress)>(attempt =>
            RateLimitPartition.GetTokenBucketLimiter(attempt, _ => new()
            {
                TokenLimit = MaxTries, TokensPerPeriod = 1, ReplenishmentPeriod = tryInterval,
            }));

    readonly PartitionedRateLimiter<IPAddress> triesPerAddress = PartitionedRateLimiter.Create<IPAddress, IPAddress>(address =>
        RateLimitPartition.GetTokenBucketLimiter(address, _ => new()
        {
            TokenLimit = MaxTriesPerAddress, TokensPerPeriod = 1, ReplenishmentPeriod = addressTryInterval,
        }));

    readonly PartitionedRateLimiter<IPAddress> signIns = PartitionedRateLimiter.Create<IPAddress, IPAddress>(address =>
        RateLimitPartition.GetConcurrencyLimiter(address, _ => new() { PermitLimit = 1, QueueLimit = int.MaxValue }));

    readonly PartitionedRateLimiter<Caller> connections = PartitionedRateLimiter.Create<Caller, Caller>(caller =>
        RateLimitPartition.GetConcurrencyLimiter(caller, _ => new() { PermitLimit = MaxConnections }));

    readonly PartitionedRateLimiter<IPAddress> perAddress = PartitionedRateLimiter.Create<IPAddress, IPAddress>(address =>
        RateLimitPartition.GetConcurrencyLimiter(address, _ => new() { PermitLimit = Backend.MaxConnections / 2 }));

    /// <summary>Counts a request, or a message of this length, and refuses it if the caller has sent too much.</summary>
    public void Take(Caller caller, int characters = 0) => Check(requests.AttemptAcquire(caller, 1 + characters / 1000)).Dispose();

    /// <summary>
    /// Counts a new account or a sign-in with a social account, since both stay in the database for good. Accounts and sign-ins have
    /// separate limits for each IP address, whether or not the caller has a session.
    /// </summary>
    public void TakeNewAccount(HttpContext http) => Check(accounts.AttemptAcquire(http)).Dispose();

    /// <summary>With IPv6, one household can have 256 networks, whose addresses have the first seven bytes in common.</summary>
    static IPAddress NetworkOf(IPAddress address) => address is { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false }
        ? new([.. address.GetAddressBytes()[..7], .. new byte[9]]) : address;

    /// <summary>
    /// Counts an attempt to sign in with a password, and waits until earlier attempts from the same IP address have ended: many of them
    /// delay nobody at another address. An attempt ends when the returned object is disposed. Returns null if there were too many.
    /// </summary>
    public async Task<IDisposable?> Try(string name, IPAddress address)
    {
        address = NetworkOf(address);
        using var ofName = tries.AttemptAcquire((name, address));
        if (!ofName.IsAcquired) return null;
        using var ofAddress = triesPerAddress.AttemptAcquire(address);
        return ofAddress.IsAcquired ? await signIns.AcquireAsync(address) : null;
    }

    /// <summary>Counts a player's connection to the chat or to the realtime database until the returned object is disposed.</summary>
    public IDisposable Listen(Caller caller) => Check(connections.AttemptAcquire(caller));

    static RateLimitLease Check(RateLimitLease lease) =>
        lease.IsAcquired ? lease : throw new BadHttpRequestException("Too much", StatusCodes.Status429TooManyRequests);

    /// <summary>
    /// Counts any TCP connection from an IP address. One address gets at most half of all connections, so that others still get in.
    /// </summary>
    public RateLimitLease Connect(IPAddress address) => perAddress.AttemptAcquire(NetworkOf(address));

    public void Dispose()
    {
        requests.Dispose();
        accounts.Dispose();
        tries.Dispose();
        triesPerAddress.Dispose();
        signIns.Dispose();
        connections.Dispose();
        perAddress.Dispose();
    }
}
