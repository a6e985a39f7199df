/*
 * Checks how the game's requests end when services work, fail, stay silent or are gone, and how
 * the game learns the time from them. Requests go over HTTP to the test's backend, whose faults
 * and clock the tests set, or to an address where nobody answers when a test replaces Server.Home.
 * The tests of the time stop or move the backend's clock before the game fetches it, as the
 * expected range depends on it.
 */
namespace Zephra.Backends.Tests;

public sealed class ServerTests : TestServices
{
    /// <summary>
    /// For tests that look only at the trouble, so the answer needs no type of its own.
    /// </summary>
    sealed record AskSomething(string name) : JsonCall<object>("time", "/getTime");

    /// <summary>
    /// Nothing is deleted between the two runs, so the second log-in has to find the account that
    /// the first has saved.
    /// </summary>
    [Fact]
    public void An_installation_keeps_its_account()
    {
        Login();
        string? user = KaironHelper.UserId;
        BeginRun();
        Login();
        Assert.Equal(user, KaironHelper.UserId);
    }

    /// <summary>
    /// A silent service sends nothing at all, so the request has to give up by itself, and the wait
    /// is longer for that reason.
    /// </summary>
    [Theory]
    [InlineData(Fault.Failing, Trouble.Damaged)]
    [InlineData(Fault.Lying, Trouble.Damaged)]
    [InlineData(Fault.Unauthorised, Trouble.Expired)]
    [InlineData(Fault.Silent, Trouble.Unreachable)]
    public void A_broken_service_gives_an_answer_all_the_same(Fault fault, Trouble trouble)
    {
        Backend.Faults["time"] = fault;
        Assert.Equal(trouble, Stage.Until(Server.Ask(new AskSomething("x")), atMost: 100).Trouble);
    }

    sealed record WhereItIsRead() : JsonCall<WhereItIsRead.Place>("time", "/getTime")
    {
        public sealed class Place
        {
            /// <summary>
            /// Set when the reader creates the object, so it tells on which thread the answer is
            /// read.
            /// </summary>
            public readonly bool IsMainThread = Loop.IsMainThread;
        }
    }

    /// <summary>Reading a long answer on the main thread, such as a board with a thousand rows, would hold up a frame.</summary>
    [Fact]
    public void An_answer_is_read_on_another_thread() => Assert.False(Stage.Until(Server.Ask(new WhereItIsRead())).Value!.IsMainThread);

    /// <summary>
    /// The waits between the steps fix the order of what is heard. A request whose token is already
    /// cancelled still calls back, and stopping one of two equal requests leaves the other alone:
    /// hence "canceled" twice, and "answer" at the end.
    /// </summary>
    [Fact]
    public void Callbacks_hear_how_far_a_request_is_and_what_becomes_of_it()
    {
        List<string> heard = [];
        string url = $"{Backend.Address}time/getTime";
        WebRequestHelper.Post(url, "", 5, Hear, progress => heard.Add($"{progress}"));
        Stage.Until(() => heard.Count == 2);
        WebRequestHelper.Post(url, "", 5, Hear, cancel: new(canceled: true));
        Stage.Until(() => heard.Count == 3);
        int id = WebRequestHelper.Post(url, "", 5, Hear);
        WebRequestHelper.Post(url, "", 5, Hear);
        WebRequestHelper.Stop(id);
        Stage.Until(() => heard.Count == 5);
        Assert.Equal(["1", "answer", "canceled", "canceled", "answer"], heard);

        // An error without a text means success. An empty answer is noted as "" and so fails the
        // comparison.
        void Hear(WebRequestError error, string? text) => heard.Add(error.text ?? (text!.Length > 0 ? "answer" : ""));
    }

    [Fact]
    public void Nobody_answers_for_services_that_are_gone()
    {
        Server.Home = Task.FromResult<Uri?>(new("http://127.0.0.1:1"));
        Assert.Equal(Trouble.Unreachable, Stage.Until(Server.Ask(new AskSomething("x"))).Trouble);
    }

    /// <summary>Features that depend on the time begin with the main scene, so this scene waits for the time.</summary>
    [Fact]
    public void The_game_begins_when_it_knows_the_time()
    {
        // The address of the services stays unknown for four seconds, so the game can't ask for
        // the time and has to stay in the loading scene. Once the address is set, the same start
        // goes on by itself.
        Platform.IsTOSAgreed = true;
        var late = new TaskCompletionSource<Uri?>();
        Server.Home = late.Task;
        Startup.Start();
        Stage.Seconds(4);
        Assert.Equal("Loading", Scenes.Current);
        late.SetResult(Backend.Address);
        Stage.Until(() => Scenes.Current == "play");
        Assert.True(ServerTime.Instance.IsValidServerTime);
    }

    /// <summary>In one case, the first of two requests for the time fails.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Time_is_the_services_and_not_the_computers(bool isFirstSilent)
    {
        var evening = new DateTime(2027, 12, 24, 18, 0, 0, DateTimeKind.Utc);
        // At speed 0 the services' clock stands still, so a range of one second is enough.
        Backend.Clock.Set(evening, speed: 0);
        if (isFirstSilent) Backend.Faults["time"] = Fault.Failing;
        var fetch = ServerTime.Instance.Fetch();
        Stage.Seconds(0.5);
        Backend.Faults.Mend();
        Stage.Until(fetch);
        // The computer's clock jumps after the time was fetched. If the game added the computer's
        // time to what it was told, it would be 400 days ahead.
        Clock.MoveWall(TimeSpan.FromDays(400));
        Assert.InRange(ServerTimeManager.UtcNow, evening, evening.AddSeconds(1));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_service_may_tell_the_time(bool isKestra)
    {
        var evening = new DateTime(2027, 12, 24, 18, 0, 0, DateTimeKind.Utc);
        Backend.Clock.Set(evening, speed: 0);
        ServerTime.Instance.SwitchToKestra();
        // Both requests begin before the switch. If the source changes meanwhile, they still have
        // to end, and with the right time.
        Task[] asked = [ServerTime.Instance.Fetch(), ServerTime.Instance.Fetch()];
        if (!isKestra) ServerTime.Instance.SwitchToFirebaseAPI(Database.Url, null);
        Stage.Until(Task.WhenAll(asked));
        Assert.InRange(ServerTimeManager.UtcNow, evening, evening.AddSeconds(1));
    }

    /// <summary>
    /// The services tell the time once, and can't be reached afterwards. Without a known time, the season pass would be closed.
    /// </summary>
    [Fact]
    public void A_time_that_was_told_stays_known_when_nobody_repeats_it()
    {
        Stage.Until(ServerTime.Instance.Fetch());
        SetLevel(60);
        Assert.True(PremiumPassManager.CanParticipate);
        Server.Home = Task.FromResult<Uri?>(new("http://127.0.0.1:1"));
        Stage.Until(ServerTime.Instance.Fetch());
        Assert.True(PremiumPassManager.CanParticipate);
    }

    /// <summary>If the services' time makes no sense, the game uses the computer's time, and asks the services again later.</summary>
    [Fact]
    public void A_time_that_makes_no_sense_is_none()
    {
        var now = Clock.UtcNow;
        Backend.Clock.Set(new(9999, 12, 31, 0, 0, 0, DateTimeKind.Utc), speed: 0);
        Stage.Until(ServerTime.Instance.Fetch());
        Assert.Equal(ServerTimeState.Invalid, ServerTime.Instance.State);
        Assert.InRange(ServerTimeManager.UtcNow, now, now.AddMinutes(1));
        Backend.Clock.Set(now.AddYears(1));
        Stage.Until(() => ServerTime.Instance.IsValidServerTime, atMost: 400);
        Assert.InRange(ServerTimeManager.UtcNow, now.AddYears(1), now.AddYears(1).AddMinutes(10));
    }
}
