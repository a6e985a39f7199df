/*
 * Plays the race with the game's own code against the race's service in the same process, with a
 * Line between them in place of a network. BeginAnew gives a new player an empty store and hands
 * Line.Carry to Server.Fake, and Begin restarts the program for the same player and line. Carry
 * passes a call to Ask, which may spoil it, and on to Serve, which runs the service and counts the
 * prizes. The tests set the time first, then start a player, and then let frames pass.
 */
using Microsoft.AspNetCore.Http;

namespace Zephra.Backends.Tests;

public sealed class RaceTests : TestServices
{
    /// <summary>
    /// A Monday. The random test adds whole weeks to it, so its players begin on the same weekday.
    /// </summary>
    static readonly DateTime start = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);
    /// <summary>
    /// The keys of Line.Won. A prize with an item that isn't listed here would make the indexer in
    /// Serve throw, so a new kind of prize has to be added.
    /// </summary>
    static readonly string[] goods = ["coin", "hammer", "doubleball", "laser", "thunder"];

    /// <summary>
    /// The connection between a game and the race's service. Some requests and answers get lost, and some requests arrive twice.
    /// </summary>
    sealed class Line(Backend backend, string user, Random random)
    {
        /// <summary>
        /// The session is opened once for each line, so it outlasts the restarts by Begin, and the
        /// service goes on seeing the same player.
        /// </summary>
        readonly string key = backend.Sessions.Open(user);

        /// <summary>
        /// The number of requests in ten that go wrong. Joining and claiming, which happen once in a race, go wrong twice as often.
        /// </summary>
        public int Faults { get; set; }

        /// <summary>Seconds that each answer takes.</summary>
        public double Latency { get; init; }

        /// <summary>The items that the service has handed out.</summary>
        public Dictionary<string, int> Won { get; } = goods.ToDictionary(id => id, _ => 0);

        /// <summary>
        /// Ask needs the answer's type at compile time, hence one case for each type of answer.
        /// Calls to other services get null here.
        /// </summary>
        public object? Carry(object call) => call switch
        {
            JsonCall<TolvarHelper.Documents> documents => Ask(documents),
            JsonCall<TolvarHelper.Race> race => Ask(race),
            JsonCall<TolvarHelper.Prize> prize => Ask(prize),
            JsonCall<object> { Service: "tolvar" } other => Ask(other),
            _ => null,
        };

        async Task<object?> Ask<T>(JsonCall<T> call)
        {
            await After.RealSeconds(Latency);
            // With 4 faults, 4 requests in 10 go wrong, but 8 in 10 for joining and claiming. With
            // 0 the condition is true for every draw. From 5 on, no join or claim could go right.
            if (random.Next(10) >= Faults * (call.Path is "/Register" or "/Confirm" ? 2 : 1)) return Serve(call);
            switch (random.Next(5))
            {
                // The request is lost, and the service never hears of it.
                case 0:
                    return null;
                // Only the answer is lost: the service has acted, but the game can't know that.
                case 1:
                    Serve(call);
                    return null;
                // The service acts now and the game hears of it 1 to 14 seconds later, when the
                // answer may be out of date.
                case 2:
                    var late = Serve(call);
                    await After.Seconds(random.Next(1, 15));
                    return late;
                // The request arrives twice, and the game gets the second answer. A repeated claim
                // therefore has to be harmless.
                case 3:
                    Serve(call);
                    return Serve(call);
                // The game reads a refusal that the service hasn't given, and the service remains
                // as it was.
                default:
                    return call.Read(default, """{"result":"failure","reason":""}""");
            }
        }

        /// <summary>
        /// Notes in Won what the service hands out, whether or not the game hears of it. For a
        /// claim, it first asks what the prize is, and counts it only if the claim succeeds too. If
        /// the service accepted a repeated claim with the prize still on offer, Won would grow
        /// twice and no longer match the wallet.
        /// </summary>
        Answer<T> Serve<T>(JsonCall<T> call)
        {
            var prize = call.Path == "/Confirm" ? new TolvarHelper.AskForReward("", "").Read(default, Serve("/ReceiveReward", ""))
                : default;
            var answer = call.Read(default, Serve(call.Path, call.Body()));
            if (prize.IsGood && answer.IsGood)
                foreach (var (id, count) in prize.Value.reward!) Won[id] += count;
            return answer;
        }

        string Serve(string path, string request)
        {
            // The handler is called directly with a context made by hand. The answer needs a
            // stream of its own, because the default body drops what is written to it.
            var http = new DefaultHttpContext();
            http.Request.Headers["apiKey"] = key;
            http.Request.Body = new MemoryStream(System.Text.Encoding.UTF8.GetBytes(request));
            var answer = new MemoryStream();
            http.Response.Body = answer;
            Assert.True(backend.Get<Race>().Serve(path, http).Result);
            return System.Text.Encoding.UTF8.GetString(answer.ToArray());
        }
    }

    /// <summary>Starts the program again, with what it has saved.</summary>
    void Begin(string user, Line line)
    {
        BeginRun();
        Startup.Register();
        KaironHelper.Pretend(user);
        // The line stays the same over a restart, and with it the session and the count of prizes
        // won.
        Server.Fake(line.Carry);
    }

    /// <summary>
    /// The name is stored after the deletion, which would remove it, and before the start. The
    /// wallet is saved at the end, so that a later Begin finds these items and not an empty store.
    /// </summary>
    void BeginAnew(string user, Line line)
    {
        Preferences.DeleteAll();
        UserNickNameManager.keptName.Value = user;
        Begin(user, line);
        SetLevel(40);
        Wallet.Save();
    }

    /// <summary>
    /// Moves the game on in frames of 0.1 seconds: Pass(0.5) makes five, Pass(0) none. Before each
    /// frame it waits in real time until no web request is busy, as the game's time would otherwise
    /// run ahead of the work on other threads.
    /// </summary>
    static void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.1)
        {
            SpinWait.SpinUntil(() => !WebRequestHelper.IsBusy);
            Loop.Frame(0.1);
        }
    }

    /// <summary>Presses some buttons of the race's popups at random, until the visit has ended.</summary>
    void Visit(Task visit, Random random, string name)
    {
        for (int i = 0; !visit.IsCompleted; i++)
        {
            // The game's frames take almost no real time, but work on other threads does.
            if (i > 200) Thread.Sleep(1);
            // Each round takes half a second of the game's time, so a visit may last 1500 seconds.
            // The message names the seed, with which the run can be repeated.
            Assert.True(i < 3000, $"{name} is stuck at {PopupManager.CurrentPopup?.GetName()}");
            Pass(0.5);
            if (PopupManager.IsChanging || ScreenLock.IsLock || PopupManager.CurrentPopup == null) continue;
            // While the start button is there, it's tapped in two rounds of three. The remaining
            // rounds, and those without the button, close the popup half of the time and otherwise
            // just wait.
            if (World.Find("btnStart") is { IsLive: true } && random.Next(3) > 0) Stage.Tap("btnStart");
            else if (random.Next(2) == 0) Gallery.LeaveCard(Stage);
        }
        // The visit has ended here, so this doesn't block, but it throws what the visit may have
        // thrown. A second later, no popup may be left.
        visit.GetAwaiter().GetResult();
        Pass(1);
        Assert.Null(PopupManager.CurrentPopup);
    }

    /// <summary>
    /// Each of 200 seeds is one player with 0 to 4 faults in ten and 20 random steps. Then the line
    /// is mended and the player visits until no race is open. What the service has handed out must
    /// then equal what the wallet has gained.
    /// </summary>
    [Fact]
    public void Every_reward_is_handed_out_once_whatever_fails_and_no_screen_gets_stuck()
    {
        int wonMeanwhile = 0;
        for (int seed = 0; seed < 200; seed++)
        {
            var random = new Random(seed);
            string user = $"player{seed}", name = $"Seed {seed}";
            var line = new Line(Backend, user, random) { Faults = random.Next(5) };
            var now = start.AddDays(7 * seed);
            SetTime(now);
            BeginAnew(user, line);
            // A new player may own some items already, so only the gains are compared.
            int[] before = [.. goods.Select(Wallet.GetItemCount)];
            for (int step = 0; step < 20; step++)
            {
                switch (random.Next(5))
                {
                    case 0:
                        SetTime(now = now.AddHours(random.Next(10, 26)));
                        break;
                    case 1:
                        Begin(user, line);
                        break;
                    case 2:
                        // Sends 8 to 15 cleared levels without waiting for answers. As 0 to 2
                        // seconds follow, some may still be on their way at the next step, even if
                        // that is a restart.
                        for (int levels = random.Next(8, 16); levels > 0; levels--) TolvarRaceHelper.SubmitAsync().Forget();
                        Pass(random.Next(3));
                        break;
                    default:
                        Visit(random.Next(2) == 0 ? TolvarRaceHelper.ShowInLobby() : TolvarRaceHelper.EnterTolvarRaceAsync(), random, name);
                        break;
                }
            }
            // Counts the players who won something while the line still had its faults. Without
            // the check at the end, the test could pass although hardly anybody got a prize before
            // the line was mended.
            wonMeanwhile += line.Won.Values.Any(count => count > 0) ? 1 : 0;
            line.Faults = 0;
            SetTime(now.AddDays(2));
            // One visit may not be enough, as the player may join the next race during it. The
            // loop makes at least one visit and at most five.
            for (int visits = 0; visits < 5 && (visits == 0 || TolvarHelper.IsRacing); visits++)
            {
                // A late answer takes up to 14 seconds, so 20 seconds let it come in before the
                // visit.
                Pass(20);
                Visit(TolvarRaceHelper.EnterTolvarRaceAsync(), random, name);
                SetTime(now = now.AddDays(2));
            }
            Assert.Equal($"{name}: {string.Join(' ', line.Won.Values)}",
                $"{name}: {string.Join(' ', goods.Select((id, i) => Wallet.GetItemCount(id) - before[i]))}");
        }
        Assert.True(wonMeanwhile > 30, $"Only {wonMeanwhile} players have won something before all was mended");
    }

    /// <summary>The player joins, finishes and gets the reward, and each step works at once.</summary>
    [Fact]
    public void A_slow_line_keeps_nobody_from_racing()
    {
        SetTime(start);
        BeginAnew("Mika", new(Backend, "Mika", new(0)) { Latency = 4.8 });
        Stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync());
        var visit = TolvarRaceHelper.EnterTolvarRaceAsync();
        Await("btnStart");
        Stage.Tap("btnStart");
        Stage.Until(() => PopupManager.CurrentPopup is TolvarRaceProgressPopup);
        // The tolerance is a tenth of an hour, or six minutes, for the time that the slow answers
        // have taken since the start.
        Assert.Equal(24, (TolvarRaceHelper.Data!.RankingDocument!.endTime - start).TotalHours, 0.1);
        Stage.Until(() => !PopupManager.IsChanging);
        Gallery.LeaveCard(Stage);
        Stage.Until(visit);

        for (int i = 0; i < 15; i++) Stage.Until(TolvarRaceHelper.SubmitAsync());
        // The race lasts 24 hours, so it's over after 25, and the next visit begins with the
        // reward.
        SetTime(start.AddHours(25));
        int coins = Coins;
        visit = TolvarRaceHelper.EnterTolvarRaceAsync();
        Stage.Until(() => PopupManager.CurrentPopup is TolvarRaceRewardPopup);
        Stage.Seconds(5);
        Gallery.LeaveCard(Stage);
        Await("btnStart"); // the next race
        Assert.Equal(coins + 500, Coins);

        void Await(string button) => Stage.Until(() => World.Find(button) is { IsLive: true } && !PopupManager.IsChanging);
    }

    /// <summary>
    /// Ann's group takes nobody more once she has cleared three levels, so the second player gets
    /// another group, and Bo, who follows at once, joins that one. After the end, the player who
    /// never played has no points, while the others in the group have some.
    /// </summary>
    [Fact]
    public void Players_who_join_soon_after_each_other_race_in_one_group()
    {
        SetTime(start);
        string group = Join("Ann").GroupId;
        for (int i = 0; i < 3; i++) Stage.Until(TolvarRaceHelper.SubmitAsync());
        Assert.NotEqual(group, Join("Too late").GroupId);
        var race = Join("Bo");
        for (int i = 0; i < 14; i++) Stage.Until(TolvarRaceHelper.SubmitAsync());
        Assert.Equal((5, 14, 1), (Look().Items.Count, Look().Mine!.Score, Look().Mine!.Rank));
        Assert.Contains(race.Items, racer => racer.Name == "Too late");
        SetTime(start.AddHours(25));
        race = Look();
        Assert.Equal((LeaderBoardState.Finished, 14), (race.State, race.Mine!.Score));
        // The bots in the group are drawn at random, so their exact scores aren't known.
        Assert.All(race.Items, racer => Assert.Equal(racer.Name != "Too late", racer.Score > 0));

        // Makes this user the current player, so the levels submitted afterwards count for them.
        // The backend keeps the groups of those who joined before.
        LeaderboardData Join(string user)
        {
            BeginAnew(user, new(Backend, user, new(0)));
            Assert.Equal(JoinResultType.Success, Stage.Until(TolvarRaceHelper.JoinAsync()));
            return Look();
        }

        LeaderboardData Look() => Stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true))!.LeaderboardData;
    }

    /// <summary>
    /// Many players join and hardly play. Their groups mustn't stay open for half a day: players who join a group late would have less time
    /// for their race.
    /// </summary>
    [Fact]
    public void Everybody_who_joins_has_a_day_for_the_race()
    {
        // 24 players join two hours apart. Whoever joins at hour 10, for example, needs a race
        // that ends after hour 33.
        for (int hour = 0; hour < 48; hour += 2)
        {
            SetTime(start.AddHours(hour));
            BeginAnew($"player{hour}", new(Backend, $"player{hour}", new(0)));
            Assert.Equal(JoinResultType.Success, Stage.Until(TolvarRaceHelper.JoinAsync()));
            var race = Stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync())!;
            Assert.True(race.RankingDocument!.endTime > start.AddHours(hour + 23));
        }
    }

    /// <summary>While clearing levels for the race, a player can reach the next tier, where a reward takes more levels.</summary>
    [Fact]
    public void A_reward_takes_as_many_levels_as_when_the_player_joined()
    {
        // The player joins at level 40, where the reward takes ten levels. The move to level 50
        // after nine must neither bring the reward early nor put it off: the tenth level brings
        // it.
        SetTime(start);
        BeginAnew("Ann", new(Backend, "Ann", new(0)));
        Assert.Equal(JoinResultType.Success, Stage.Until(TolvarRaceHelper.JoinAsync()));
        for (int i = 0; i < 9; i++) Stage.Until(TolvarRaceHelper.SubmitAsync());
        SetLevel(50);
        Assert.Empty(TolvarRaceHelper.Data!.ReceivableReward);
        Stage.Until(TolvarRaceHelper.SubmitAsync());
        Assert.NotEmpty(TolvarRaceHelper.Data!.ReceivableReward);
    }
}
