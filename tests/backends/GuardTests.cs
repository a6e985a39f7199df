/*
 * Sends requests that the game itself would never send, and checks that the services refuse them
 * or cut them to size without harm to other players. Caller, EventLine and a bare HttpClient speak
 * to the running services, while Backend.InTurn looks at the records or prepares them directly.
 * The status tells the kind of refusal: Forbidden for a place or a sender, BadRequest for a value,
 * RequestEntityTooLarge for a body, and TooManyRequests for a quota. Several tests end with an
 * ordinary request, to show that the services still work for those who behave.
 */
using System.Net;
using System.Text.Json.Nodes;
using Newtonsoft.Json.Linq;
using QarthPlatform.Trovan.Database;

namespace Zephra.Backends.Tests;

/// <summary>Players who send requests without the game can't harm anybody else.</summary>
public sealed class GuardTests : LoneServices
{
    const string Order = "/controlcentre/send", Gift = """{"item": "coin", "amount": "99999"}""";

    /// <summary>The star league's ranking at the time of these tests.</summary>
    const string League = "new_starleague/2261";

    [Theory]
    [InlineData("Origin", "https://example.com", false)]
    [InlineData("Origin", "null", false)]
    [InlineData("Host", "example.com", false)]
    [InlineData("Sec-Fetch-Site", "cross-site", false)]
    [InlineData("X-Forwarded-For", "192.0.2.7", false)]
    [InlineData("Sec-Fetch-Site", "none", true)]
    public async Task No_page_in_the_browser_gives_orders(string header, string value, bool isHeard)
    {
        // Each case adds one header to an otherwise good order. The value "none", which browsers
        // send when the user opens an address directly, is let through: it's the value that
        // counts, not the presence of the header.
        using var page = new Caller(Backend, "ann");
        foreach (var method in (HttpMethod[])[HttpMethod.Get, HttpMethod.Post])
            Assert.Equal(isHeard ? HttpStatusCode.OK : HttpStatusCode.Forbidden, await page.Send(method, Order, Gift, (header, value)));
    }

    [Fact]
    public async Task What_a_player_writes_into_the_database_bothers_nobody()
    {
        using var ann = new Caller(Backend, "ann");
        // The first path is Ann's own row in a group, and the second is the number of the group
        // that is filled at present.
        string row = $"{League}/groups/100000/ann", group = $"{League}/info/current_group/1";
        Assert.Equal(HttpStatusCode.OK, await Put(row, """{"name": "Ann", "score": 3}"""));
        // A path of more than a thousand levels is refused, even below the player's own row.
        Assert.Equal(HttpStatusCode.BadRequest, await Put(row + string.Concat(Enumerable.Repeat("/a", 1100)), "1"));
        // Ten texts of 9000 characters would make 90,000. The answers are ignored, since only the
        // size of what was kept matters, and that must stay within 40,000.
        for (int i = 0; i < 10; i++) await Put($"{row}/{i}", $"\"{new string('x', 9000)}\"");
        Assert.InRange(Backend.InTurn(() => Backend.Get<Tree>().Read($"{row}/"))!.ToJsonString().Length, 1, 40_000);
        // Only services can create new groups and teams.
        string[] elsewhere = [$"{League}/groups/100007/ann", $"{League}/groups/0100000/ann", "team_list/t/members/ann/user_name"];
        foreach (string path in elsewhere) Assert.Equal(HttpStatusCode.Forbidden, await Put(path, "\"x\""));

        Assert.Equal(HttpStatusCode.OK, await Put(group, "100000"));
        // The number can't move on while the group has hardly any players. The next number, one
        // far ahead and a text are all refused. After 45 more rows have been written directly, the
        // same 100001 is accepted.
        foreach (string value in (string[])["100001", "199999", "\"x\""]) Assert.Equal(HttpStatusCode.BadRequest, await Put(group, value));
        Backend.InTurn(() => Backend.Get<Tree>().Write([.. Enumerable.Range(0, 45)
            .Select(i => ($"{League}/groups/100000/{i}/", (JsonNode?)i))]));
        Assert.Equal(HttpStatusCode.OK, await Put(group, "100001"));

        Task<HttpStatusCode> Put(string path, string value) => ann.Send(HttpMethod.Put, $"/database/{path}.json?auth={ann.Key}", value);
    }

    /// <summary>Tries to read others' messages, to listen to them, and to write a value among them.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("push")]
    [InlineData("pu.jsonsh")]
    [InlineData("/push/")]
    public async Task Nobody_reads_what_the_studio_sends_to_others(string path)
    {
        // The paths are the root, the messages' own node, and two other spellings of it. Taking
        // ".json" out of the middle of "pu.jsonsh" would leave "push", so only the ending may be
        // removed.
        using var ann = new Caller(Backend, "ann");
        await ann.Ask("/controlcentre/send", new { vid = "bobs-secret", title = "For Bob" });
        string node = $"/database/{path}.json?auth={ann.Key}";
        Assert.Equal(HttpStatusCode.Forbidden, await ann.Send(HttpMethod.Get, node));
        // This header asks for a lasting stream of changes instead of one answer, so reading in
        // this way has to be refused separately.
        Assert.Equal(HttpStatusCode.Forbidden, await ann.Send(HttpMethod.Get, node, "", ("Accept", "text/event-stream")));
        // A patch can carry whole paths as its keys. It must be refused here although the key
        // names Ann's own record.
        Assert.Equal(HttpStatusCode.Forbidden, await ann.Send(HttpMethod.Patch, node, """{"user_list/ann/name": "Ann"}"""));
    }

    /// <summary>
    /// The services take a player's name, and the team's name and badge, from their own records. This also holds in the race.
    /// </summary>
    [Fact]
    public async Task Others_see_who_players_are_and_not_who_they_say_they_are()
    {
        using var ann = new Caller(Backend, "ann");
        var team = (await ann.Ask("/teams/teams/create",
            new { userName = "Ann", name = "Kite Club", type = "Open", metaData = new { badgeIndex = "3" } }))["teamId"];
        using var line = new EventLine(ann.Key);
        await line.Open(new(Backend.Address, "/teamchat/socket/"), TimeSpan.FromSeconds(15), default);
        // Ann enters the chat and then sends a message under Bob's name. The message that comes
        // back must carry the name from her team's records.
        await foreach (var (what, json) in line.Events(default))
            if (what == "requestInfo") await line.Send("enterTeamChat", new { teamId = team });
            else if (what == "enterTeamResult")
                await line.Send("chat", new { teamId = team, type = "n", userName = "Bob", message = "I’m Bob!" });
            else if (what == "chat")
            {
                Assert.Equal("Ann", (string?)Json.ReadTree(json)["userName"]);
                break;
            }
        var race = await ann.JoinRace("Ann");
        // Compares the complete text, so a field that is missing, added or in another order also
        // fails.
        Assert.Equal("""{"teamId":"TEAM","teamName":"Kite Club","metaData":{"badgeIndex":"3"}}""".Replace("TEAM", $"{team}"),
            race["rankingGroup"]!["Ann|1"]!["metaData"]!["teamInfo"]!.ToString(Newtonsoft.Json.Formatting.None));
    }

    [Fact]
    public async Task Names_and_scores_have_a_size()
    {
        using var ann = new Caller(Backend, "ann");
        string name = new('x', 100_000);
        await ann.Ask("/leaderboards/players/update", new { name, score1 = int.MaxValue, score2 = -1, country = "US" });
        await ann.Ask("/teams/teams/create",
            new { userName = "Ann", name = "Kite Club", type = "Open", score1 = int.MaxValue, metaData = new { badgeIndex = "3" } });
        var team = (await ann.Ask("/leaderboards/teams/list", new { }))["global"]!.Single(team => (string?)team["name"] == "Kite Club");
        // A team's score may be one more than the last level, while a player's first score below
        // ends at the last level itself.
        Assert.Equal(Backend.Bots.LastLevel + 1, (int)team["score"]!);
        var race = await ann.JoinRace(name);
        var row = (await ann.Ask("/leaderboards/players/list",
            new { country = "US" }))["global"]!.Single(row => (string?)row["userId"] == "ann");
        // The name of 100,000 characters is cut to 64, the highest possible number falls to the
        // last level, and -1 becomes 0.
        Assert.Equal((64, Backend.Bots.LastLevel, 0), (((string)row["name"]!).Length, (int)row["score1"]!, (int)row["score2"]!));
        // A racer's key is the name with a suffix such as "|1". That makes 64 + 2 = 66 characters
        // at most, and 3 for a name of one letter.
        Assert.All(((JObject)race["rankingGroup"]!).Properties(), racer => Assert.InRange(racer.Name.Length, 3, 66));
    }

    /// <summary>Sends nothing, nulls, rubbish and far too much.</summary>
    [Fact]
    public async Task No_request_breaks_a_service_or_is_answered_as_if_it_were_good()
    {
        string[] names =
        [
            "userId", "password", "deviceId", "lastUpdatedAt", "clientData", "maps", "itemIds", "socialType", "socialId", "token",
            "name", "country", "metaData", "teamId", "targetUserId", "tier", "rankingId", "userName", "search", "type", "rank",
        ];
        // Builds one object in which all these fields are null, so that a service that reads any
        // of them meets a null.
        string nulls = $"{{{string.Join(',', names.Select(name => $"\"{name}\":null"))}}}";
        foreach (string path in Backend.Paths)
            foreach (string body in (string[])["", "{}", "[]", "null", "{", nulls, """{"maps":{"a":null},"clientData":{"a":null}}"""])
            {
                using var anybody = new Caller(Backend, "anybody");
                // Any status below 500 passes: a refusal is as good as an answer, as long as the
                // service itself doesn't fail.
                Assert.True(await anybody.Send(HttpMethod.Post, path, body) < HttpStatusCode.InternalServerError, $"{path} {body}");
            }
        using var ann = new Caller(Backend, "ann");
        // 5 << 20 is 5,242,880 characters.
        string tooLong = new('x', 5 << 20);
        foreach (string path in (string[])["/sync/UpdateData", "/events", "/teams/teams/create"])
            Assert.Equal(HttpStatusCode.RequestEntityTooLarge, await ann.Send(HttpMethod.Post, path, tooLong));
    }

    /// <summary>Sends far too many requests, with an account and without one.</summary>
    [Fact]
    public async Task Endless_requests_fill_no_disk_and_keep_nobody_waiting()
    {
        using Caller ann = new(Backend, "ann"), bob = new(Backend, "bob");
        using var anybody = new HttpClient { BaseAddress = Backend.Address };
        string much = new('x', 400_000), row = new('x', 7000);
        HttpStatusCode saved = default, logged = default;
        // Each round adds 400,000 characters under a new key, both as data and as maps. The first
        // request creates the record and the others extend it. Only the last status is kept,
        // because the quota has to be used up by the end and not at a certain request.
        for (int i = 0; i < 10; i++)
        {
            var records = new Dictionary<string, string> { [$"{i}"] = much };
            saved = await ann.Send(HttpMethod.Post, i == 0 ? "/sync/ReplaceDataIfNotEqual" : "/sync/UpdateData",
                Json.Compact.Write(new { lastUpdatedAt = "1", nextUpdatedAt = "1", clientData = records, maps = records }));
        }
        // These 300 rows of 7000 characters come from nobody's account, and each has a new id, so
        // the limit can't depend on either.
        for (int i = 0; i < 300; i++)
            logged = (await anybody.GetAsync($"/log/?event=e&log_guid={Guid.NewGuid()}&v1={row}")).StatusCode;
        Assert.Equal((HttpStatusCode.TooManyRequests, HttpStatusCode.TooManyRequests), (saved, logged));
        // All files of the services together must stay within 20 MiB. Bob's request afterwards
        // shows that Ann's quota isn't his.
        Assert.InRange(Directory.GetFiles(Folder).Sum(file => new FileInfo(file).Length), 1, 20 << 20);
        await bob.Ask("/leaderboards/players/update", new { name = "Bob", score1 = 3 });
    }

    /// <summary>
    /// A whole school can create accounts at once. Players who have an account don't have to wait for those who want one.
    /// </summary>
    [Fact]
    public async Task Nobody_opens_accounts_without_end()
    {
        using var anybody = new HttpClient { BaseAddress = Backend.Address };
        // The whole answer is kept as text, since it serves as the body of the login below.
        string account = await (await anybody.PostAsync("/login/CreateId", null)).Content.ReadAsStringAsync();
        // Starts at one for the account above. The requests run in parallel, so the count has to
        // be raised with Interlocked.
        int opened = 1;
        await Parallel.ForEachAsync(Enumerable.Range(0, 2500), async (_, cancel) =>
        {
            using var answer = await anybody.PostAsync("/login/CreateId", null, cancel);
            if (answer.IsSuccessStatusCode) Interlocked.Increment(ref opened);
            else Assert.Equal(HttpStatusCode.TooManyRequests, answer.StatusCode);
        });
        // Of 2501 requests, about a thousand may succeed, with room for a few more that are let
        // through while the test runs.
        Assert.InRange(opened, 1000, 1010);
        // The limit on new accounts has been reached by now, yet a login to an existing one must
        // still succeed.
        using var back = await anybody.PostAsync("/login/Login", new StringContent(account));
        Assert.StartsWith("""{"result":"success",""", await back.Content.ReadAsStringAsync());
    }

    /// <summary>Ids of accounts are no secret.</summary>
    [Fact]
    public async Task Nobody_gives_up_anothers_account()
    {
        using var thief = new Caller(Backend, "thief");
        var account = await thief.Ask("/login/CreateId", new { });
        // Names the account without giving its right password. The login that follows uses the
        // real one and shows that the account is still there.
        await thief.Ask("/login/LeaveId", new { userId = account["userId"], password = "" });
        await thief.Ask("/login/Login", account);
    }

    [Fact]
    public void Only_its_owner_reads_what_the_services_keep()
    {
        // The pattern also finds the files that the database keeps beside the main one. There must
        // be at least two, or the check would miss them.
        string[] files = Directory.GetFiles(Folder, "services.db*");
        Assert.True(files.Length > 1);
        Assert.All(files, file =>
            Assert.True(OperatingSystem.IsWindows()
                || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite), file));
    }
}
