/*
 * Checks how the game notices that the network goes and comes back. The first two tests move
 * Server.Home between the test services and a local port where nothing should answer; the third
 * switches off the network that the system reports. Checkers and failed requests lead to calls of
 * the listeners, which add each reported state to a list, so a list shows both the order and the
 * number of reports.
 */
namespace Zephra.Backends.Tests;

public sealed class NetworkTests : TestServices
{
    sealed record Nothing() : JsonCall<object>("help", "/nothing");

    /// <summary>
    /// Each test has its own instance of the class, so the list starts empty.
    /// </summary>
    readonly List<bool> heard = [];

    [Fact]
    public void Listeners_hear_when_the_services_go_and_come_back_and_nothing_else()
    {
        var (dead, alive) = (Task.FromResult<Uri?>(new("http://127.0.0.1:1")), Server.Home);
        Server.Home = dead;
        ServerTime.Instance.Begin();
        GlobalNetworkChecker.OnNetworkStateChanged += heard.Add;
        GlobalNetworkChecker.SetCheckerWithHttpHead("/", 5, 2, 600);
        Stage.Until(() => heard.Count == 1);
        Server.Home = alive;
        Stage.Until(() => heard.Count == 2);
        Stage.Until(() => ServerTime.Instance.IsValidServerTime);
        Server.Home = dead;
        // This request exists to fail. It makes the loss known within the limit below.
        Server.Ask(new Nothing()).Forget();
        Stage.Until(() => heard.Count == 3, atMost: 5);
        Assert.Equal([false, true, false], heard);

        // A new listener hears the current state while it is being added: nothing is awaited
        // between the two lines, and yet the list holds one entry.
        List<bool> late = [];
        GlobalNetworkChecker.OnNetworkStateChanged += late.Add;
        GlobalNetworkChecker.OnNetworkStateChanged -= late.Add;
        Assert.Equal([false], late);
    }

    /// <summary>
    /// After the failed request for the time, the game sends no other request that could notice that the network is back.
    /// </summary>
    [Fact]
    public void The_time_is_known_soon_after_a_network_that_has_failed_for_a_moment()
    {
        var alive = Server.Home;
        GlobalNetworkChecker.OnNetworkStateChanged += heard.Add;
        GlobalNetworkChecker.SetCheckerWithHttpHead("/", 5, 2, 600);
        Stage.Until(() => heard is [true]);
        Server.Home = Task.FromResult<Uri?>(new("http://127.0.0.1:1"));
        ServerTime.Instance.Begin();
        Stage.Until(() => ServerTime.Instance.State == ServerTimeState.Invalid);
        Server.Home = alive;
        double back = Clock.SinceStart;
        Stage.Until(() => ServerTime.Instance.IsValidServerTime);
        Assert.InRange(Clock.SinceStart - back, 0, 5);
        // The time came back without any reported change, so it can't have waited for one.
        Assert.Equal([true], heard);
    }

    /// <summary>
    /// The game learns from the operating system that there's no network, without a request. Services on this computer can still be
    /// reached.
    /// </summary>
    [Fact]
    public void Without_a_network_only_what_is_on_this_computer_can_be_reached()
    {
        List<bool> far = [], near = [];
        int[] keys =
        [
            NetworkChecker.AddCheckerWithHttpHead("http://far.example/", 5, 2, 600, far.Add),
            NetworkChecker.AddCheckerWithHttpHead("/", 5, 2, 600, near.Add),
            NetworkChecker.AddCheckerWithEngineDefault(5, 2, 600, heard.Add),
        ];
        SystemNetwork.IsAvailable = false;
        try
        {
            // One report from each of the three checkers is expected, so the first entry of each
            // list can be read.
            Stage.Until(() => far.Count + near.Count + heard.Count == 3, atMost: 5);
            Assert.Equal((false, true, false), (far[0], near[0], heard[0]));
            SystemNetwork.IsAvailable = true;
            Stage.Until(() => heard is [false, true], atMost: 5);
        }
        finally
        {
            // The switch is static and would reach the tests that follow, so it is set back even
            // after a failure.
            SystemNetwork.IsAvailable = true;
            foreach (int key in keys) NetworkChecker.RemoveChecker(key);
        }
    }
}
