using System.Net;
using System.Threading.RateLimiting;

namespace Zephra.Backends;

/// <summary>
/// What one caller may take of services that many share, so that he neither holds up the others nor fills the disk. No game wants as much;
/// whoever does is refused until later.
/// </summary>
sealed class FairShare : IDisposable
{
    /// <summary>
    /// In requests and in thousands of characters: at once, and then every second. Players have it of each service, strangers of each of
    /// its addresses.
    /// </summary>
    const int MostAtOnce = 2000, PlayersASecond = 100, StrangersASecond = 5;

    /// <summary>A whole school may begin behind one address at once, and then somebody else every minute.</summary>
    const int MostNewcomers = 1000;
    static readonly TimeSpan nextNewcomer = TimeSpan.FromMinutes(1);

    /// <summary>A player has one or two at each of his computers.</summary>
    const int MostLines = 50;

    readonly PartitionedRateLimiter<Caller> work = PartitionedRateLimiter.Create<Caller, Caller>(static caller =>
        RateLimitPartition.GetTokenBucketLimiter(caller, static caller => new()
        {
            TokenLimit = MostAtOnce, TokensPerPeriod = caller.User != null ? PlayersASecond : StrangersASecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    readonly PartitionedRateLimiter<HttpContext> newcomers = PartitionedRateLimiter.Create<HttpContext, (string, IPAddress)>(static http =>
        RateLimitPartition.GetTokenBucketLimiter((http.Request.Path.Value!, http.Connection.RemoteIpAddress!), static _ => new()
        {
            TokenLimit = MostNewcomers, TokensPerPeriod = 1, ReplenishmentPeriod = nextNewcomer,
        }));

    readonly PartitionedRateLimiter<Caller> lines = PartitionedRateLimiter.Create<Caller, Caller>(static caller =>
        RateLimitPartition.GetConcurrencyLimiter(caller, static _ => new() { PermitLimit = MostLines }));

    readonly PartitionedRateLimiter<IPAddress> connections = PartitionedRateLimiter.Create<IPAddress, IPAddress>(static address =>
        RateLimitPartition.GetConcurrencyLimiter(address, static _ => new() { PermitLimit = Backend.MostConnections / 2 }));

    /// <summary>For each thing that the caller says.</summary>
    public void Take(Caller caller, int characters = 0) => Check(work.AttemptAcquire(caller, 1 + characters / 1000)).Dispose();

    /// <summary>
    /// For each new account, and apart from that for each sign-in: they're kept for good. It counts by address, whoever asks from there.
    /// </summary>
    public void Welcome(HttpContext http) => Check(newcomers.AttemptAcquire(http)).Dispose();

    /// <summary>For as long as the player listens.</summary>
    public IDisposable Listen(Caller caller) => Check(lines.AttemptAcquire(caller));

    static RateLimitLease Check(RateLimitLease lease) =>
        lease.IsAcquired ? lease : throw new BadHttpRequestException("too much", StatusCodes.Status429TooManyRequests);

    /// <summary>Half of all connections are for those at other addresses.</summary>
    public RateLimitLease Connect(IPAddress address) => connections.AttemptAcquire(address);

    public void Dispose()
    {
        work.Dispose();
        newcomers.Dispose();
        lines.Dispose();
        connections.Dispose();
    }
}
