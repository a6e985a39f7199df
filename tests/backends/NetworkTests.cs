namespace Zephra.Backends.Tests;

public sealed class NetworkTests : TestServices
{
    readonly List<bool> heard = [];

    public override void Dispose()
    {
        GlobalNetworkChecker.OnNetworkStateChanged -= heard.Add;
        base.Dispose();
    }

    [Fact]
    public void Listeners_hear_when_the_services_go_and_come_back_and_nothing_else()
    {
        var (dead, alive) = (Task.FromResult<Uri?>(new("http://127.0.0.1:1")), Server.Home);
        Server.Home = dead;
        Assert.False(ServerTime.Instance.IsValidServerTime);
        GlobalNetworkChecker.OnNetworkStateChanged += heard.Add;
        GlobalNetworkChecker.Watch().Forget();
        Stage.Until(() => heard.Count == 1);
        Server.Home = alive;
        Stage.Until(() => heard.Count == 2);
        Stage.Until(() => ServerTime.Instance.IsValidServerTime);
        Server.Home = dead;
        Stage.Until(() => heard.Count == 3, atMost: 700);
        Assert.Equal([false, true, false], heard);

        List<bool> late = [];
        GlobalNetworkChecker.OnNetworkStateChanged += late.Add;
        GlobalNetworkChecker.OnNetworkStateChanged -= late.Add;
        Assert.Equal([false], late);
    }
}
