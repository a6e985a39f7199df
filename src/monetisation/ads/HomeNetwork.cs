namespace Zephra;

/// <summary>
/// The house's own: short scenes of the game in the place of advertisements. Like one from outside it takes its time, has nothing without a
/// connection, pays a little, and tells its news on a thread of its own.
/// </summary>
public sealed class HomeNetwork : IAdNetwork
{
    const float StartSeconds = 0.5f;

    public Task Start() => After.RealSeconds(StartSeconds);

    public IAd Request(AdType type, string key, bool isPersonal) => new HomeAd(type);
}
