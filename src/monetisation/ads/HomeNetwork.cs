namespace Zephra;

/// <summary>
/// The game's own ad network, which shows short scenes of the game. It behaves like a real one: it takes some time, needs a connection,
/// reports a little revenue, and raises its events on another thread.
/// </summary>
public sealed class HomeNetwork : IAdNetwork
{
    const float StartSeconds = 0.5f;

    public Task Start() => After.RealSeconds(StartSeconds);

    public IAd Request(AdType type, string key, bool isPersonal) => new HomeAd(type);
}
