/*
 * Checks the services as several people share them: who counts as a developer, how people sign in
 * with a name and password, and how the database folder is protected. A sign-in has two steps, as
 * in OAuth: Enter posts the form and reads a code from the redirect, and Exchange turns the code
 * into a token, which Ask then sends. All of them use one HTTP client, so a header that a test
 * adds to it holds for the later requests of that test. The tests of the folder start, stop and
 * copy the services' database.
 */
using System.Net;
using System.Web;
using Newtonsoft.Json.Linq;

namespace Zephra.Backends.Tests;

/// <summary>
/// Services for several people. The tests send requests as a proxy on the same computer does, which passes on the requests of strangers.
/// </summary>
public sealed class SharedServicesTests : LoneServices
{
    /// <summary>
    /// Back is where the sign-in page sends the browser afterwards. Nobody has to listen there, as
    /// only the redirect's address is read.
    /// </summary>
    const string Password = "kites and storms", Back = "http://127.0.0.1:1/";

    /// <summary>
    /// Redirects aren't followed, because the code stands in the Location header. Following it
    /// would lead to Back, where nobody answers.
    /// </summary>
    readonly HttpClient http = new(new HttpClientHandler { AllowAutoRedirect = false });
    /// <summary>
    /// Part of the path in Post, so it decides by which network the next sign-in goes.
    /// </summary>
    string network = "google";

    /// <summary>
    /// With port 0 the system picks a free port, so tests don't get in each other's way.
    /// </summary>
    protected override Task<Backend> Begin() => Backend.StartShared(Folder, 0, IPAddress.Loopback);

    protected override bool IsFault(string text) => !text.EndsWith("is damaged");

    /// <summary>
    /// Each path is tried with a player's key, then without a key but with headers that claim a
    /// local sender, and last with the key from the folder. That the last try succeeds shows that
    /// the first two were refused for the missing right and not for a bad request.
    /// </summary>
    [Theory]
    [InlineData("/gifts/send", """{"userId": "ann", "itemId": "coin", "itemCount": 999999}""")]
    [InlineData("/exchangeReward_v2/give", """{"userId": "ann", "reason": "goldencup", "items": [{"itemId": "coin", "count": 50}]}""")]
    [InlineData("/controlcentre/send", """{"item": "coin", "amount": "99999"}""")]
    [InlineData("/controlcentre/allow", """{"vid": "ann", "userLv": 134217728}""")]
    [InlineData("/controlcentre/cap", """{"adtype": "video", "cap": 12.5}""")]
    [InlineData("/developer/clock", """{"speed": 5000}""")]
    [InlineData("/developer/fault", """{"service": "race", "fault": "Failing"}""")]
    [InlineData("/signin/password", """{"name": "ann"}""")]
    [InlineData("/releases/publish", """{"versionCode": 9999999, "page": "https://example.com"}""")]
    [InlineData("/remoteconfig/set", """{"key": "a", "value": "b"}""")]
    [InlineData("/help/messages", "")]
    [InlineData("/sheets/log.xlg", "")]
    public async Task Only_who_reads_their_folder_is_a_developer(string path, string request)
    {
        using var ann = new Caller(Backend, "ann");
        string key = File.ReadAllText(Path.Combine(Folder, "developer.key"));
        Assert.Equal(HttpStatusCode.Forbidden, await ann.Send(HttpMethod.Post, path, request));
        Assert.Equal(HttpStatusCode.Forbidden, await Send("", ("X-Forwarded-For", "127.0.0.1"), ("Host", "localhost")));
        Assert.Equal(HttpStatusCode.OK, await Send(key));

        async Task<HttpStatusCode> Send(string apiKey, params (string, string)[] headers)
        {
            using var message = new HttpRequestMessage(HttpMethod.Post, new Uri(Backend.Address, path));
            message.Content = new StringContent(request);
            foreach (var (name, value) in headers.Append(("apiKey", apiKey))) message.Headers.TryAddWithoutValidation(name, value);
            return (await http.SendAsync(message)).StatusCode;
        }
    }

    /// <summary>The services don't know by which address visitors reach the proxy.</summary>
    [Fact]
    public async Task Pages_work_behind_a_proxy()
    {
        // Origin and Host agree with each other, as for a page opened through the proxy, but
        // neither is the address that the services know.
        using var ann = new Caller(Backend, "ann");
        Assert.Equal(HttpStatusCode.BadRequest, // not forbidden: only the message's text is missing
            await ann.Send(HttpMethod.Post, "/help/message", "", ("Origin", "https://games.example.com"), ("Host", "games.example.com")));
    }

    /// <summary>
    /// Names are compared without regard to case and outer spaces, so " ann" is Ann, and nobody
    /// else can take "ANN". Wrong passwords count for a name and an address together: after ten of
    /// them, Ann is refused here, while Bob can still sign in from here and Ann from elsewhere.
    /// </summary>
    [Fact]
    public async Task A_name_belongs_to_whoever_has_chosen_its_password()
    {
        string token = (await SignIn("Ann", Password, isNew: true))!;
        Assert.Equal("Ann", (string?)(await Ask("/signin/google/me", token))["name"]);
        Assert.NotNull(await SignIn(" ann", Password));
        Assert.Null(await SignIn("Ann", "another password"));
        Assert.Null(await SignIn("ANN", "another password", isNew: true));
        Assert.Null(await SignIn("Bob", Password));
        Assert.DoesNotContain(Backend.Store.Rows("SELECT json FROM record", row => row.GetString(0)), json => json.Contains(Password));
        for (int i = 0; i < 10; i++) await SignIn("Ann", $"password {i}");
        Assert.Null(await SignIn("Ann", Password)); // the wrong passwords have used up the tries
        Assert.NotNull(await SignIn("Bob", Password, isNew: true));
        // Makes the later requests look as if the proxy passed them on for another visitor.
        http.DefaultRequestHeaders.Add("X-Forwarded-For", "192.0.2.1");
        Assert.NotNull(await SignIn("Ann", Password)); // a stranger can't lock Ann out
    }

    [Fact]
    public async Task Many_sign_ins_from_one_address_delay_nobody_elsewhere()
    {
        await SignIn("Ann", Password, isNew: true);
        // ToArray starts all 40 requests before the header is added below, so they count as coming
        // from one address and Ann's as coming from another.
        var others = Enumerable.Range(0, 40)
            .Select(i => Post($"authorize?redirect_uri={Back}&state=1", ("name", $"{i}"), ("password", Password), ("new", "1"))).ToArray();
        // Once one has been answered, the services are at work on the crowd. Ann has to get in
        // while some are still waiting, which the check below makes sure of.
        await Task.WhenAny(others); // they may arrive in any order
        http.DefaultRequestHeaders.Add("X-Forwarded-For", "192.0.2.1");
        Assert.NotNull(await SignIn("Ann", Password));
        Assert.Contains(others, other => !other.IsCompleted);
        await Task.WhenAll(others);
    }

    [Fact]
    public async Task A_new_password_replaces_a_forgotten_one()
    {
        // The code is fetched but not yet exchanged when the password changes. It must be
        // worthless afterwards, while the token, which the game already has, stays valid.
        string token = (await SignIn("Ann", Password, isNew: true))!, code = (await Enter("Ann", Password))!;
        http.DefaultRequestHeaders.Add("apiKey", File.ReadAllText(Path.Combine(Folder, "developer.key")));
        using var answer = await http.PostAsync(new Uri(Backend.Address, "/signin/password"), new StringContent("""{"name": "ann"}"""));
        string password = (string)JObject.Parse(await answer.Content.ReadAsStringAsync())["password"]!;
        Assert.Null(await SignIn("Ann", Password));
        Assert.NotNull(await SignIn("Ann", password));
        Assert.Null(await Exchange(code));
        Assert.NotEmpty(await Ask("/signin/google/me", token)); // her game stays signed in
    }

    /// <summary>
    /// The name opens two accounts, one by each network. After the first is deleted, the name still
    /// has to work for the second. Only with the second do the name and its tokens go, so no record
    /// of a social kind is left.
    /// </summary>
    [Fact]
    public async Task A_name_is_deleted_with_the_last_account_that_it_opens()
    {
        using Caller first = new(Backend, "first"), second = new(Backend, "second");
        await first.Ask("/login/LinkSocialId",
            new { socialType = "GOOGLE", socialId = "@ann", token = await SignIn("Ann", Password, isNew: true) });
        network = "facebook";
        await second.Ask("/login/LinkSocialId", new { socialType = "FACEBOOK", socialId = "@ann", token = await SignIn("Ann", Password) });
        await first.Ask("/login/DeleteId", new { });
        Assert.NotNull(await SignIn("Ann", Password));
        await second.Ask("/login/DeleteId", new { });
        Assert.Empty(Backend.Store.Rows("SELECT key || json FROM record WHERE kind LIKE 'social%'", row => row.GetString(0)));
    }

    [Fact]
    public async Task Nobody_signs_in_as_a_sample_person()
    {
        string token = Sessions.Secret();
        // Puts a token for a sample person straight into the store. Tokens are kept under their
        // hash, so the key has to be hashed here too, or the services wouldn't find the record in
        // any case.
        Backend.InTurn(() => new Shelf<JObject>(Backend.Store, "social token")
            .Put(Sessions.Hash(token), new() { ["Network"] = "google", ["Person"] = "yui" }));
        await Restart();
        Assert.Empty(await Ask("/signin/google/me", token));
        Assert.Null(await SignIn("yui", Password, ("person", "yui")));
        // The name itself is free, and whoever registers it gets an ordinary identity with "@" in
        // front.
        Assert.Equal("@yui", (string?)(await Ask("/signin/google/me", (await SignIn("yui", Password, isNew: true))!))["id"]);
    }

    /// <summary>A stranger could otherwise send the player a link to this page, and get the player's account.</summary>
    [Theory]
    [InlineData("http://192.0.2.1/")]
    [InlineData("https://127.0.0.1/")]
    [InlineData("http://127.0.0.1.example.com/")]
    [InlineData("zephra:/")]
    public async Task A_sign_in_is_worth_something_only_to_the_game_that_has_asked(string elsewhere)
    {
        // The addresses differ from an allowed one in host or scheme, and one merely begins with
        // 127.0.0.1. The page must refuse them without a redirect, as the redirect would carry the
        // code there.
        using var page = await Post($"authorize?redirect_uri={elsewhere}&state=1", ("name", "Ann"), ("password", Password), ("new", "1"));
        Assert.Equal((HttpStatusCode.BadRequest, null), (page.StatusCode, page.Headers.Location));
        string code = (await Enter("Ann", Password, ("new", "1")))!;
        // The code alone isn't enough: whoever exchanges it also has to know the verifier whose
        // hash was sent with the sign-in.
        Assert.Null(await Exchange(code, "another verifier"));
    }

    /// <summary>
    /// The second player has a valid token for the social account, and still can't move it to their
    /// own account. The search by this token goes on finding the first one.
    /// </summary>
    [Fact]
    public async Task A_social_account_stays_with_the_account_to_which_it_is_linked()
    {
        using Caller ann = new(Backend, "ann"), thief = new(Backend, "thief");
        var link = new { socialType = "GOOGLE", socialId = "@ann", token = await SignIn("Ann", Password, isNew: true) };
        await ann.Ask("/login/LinkSocialId", link);
        await thief.Send(HttpMethod.Post, "/login/LinkSocialId", Json.Compact.Write(link));
        Assert.Equal("ann", (string?)(await thief.Ask("/login/FindSocialId", link))["userId"]);
    }

    /// <summary>
    /// Returns an empty object if the services refuse, so tests can check a token with
    /// Assert.Empty.
    /// </summary>
    async Task<JObject> Ask(string path, string token)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, new Uri(Backend.Address, path));
        request.Headers.Add("Authorization", $"Bearer {token}");
        using var answer = await http.SendAsync(request);
        return answer.IsSuccessStatusCode ? JObject.Parse(await answer.Content.ReadAsStringAsync()) : [];
    }

    /// <summary>
    /// The field "new" asks the page to create the name. Without it, an unknown name is refused.
    /// </summary>
    Task<string?> SignIn(string name, string password, bool isNew) => SignIn(name, password, isNew ? [("new", "1")] : []);

    /// <summary>Signs in on the page. Returns the token that the game gets; null if the page asks again.</summary>
    async Task<string?> SignIn(string name, string password, params (string Name, string Value)[] more) =>
        await Enter(name, password, more) is { } code ? await Exchange(code) : null;

    /// <summary>
    /// Returns the code from the redirect, or null if the page doesn't redirect. The challenge is
    /// the SHA-256 hash of "verifier" in Base64Url, which fits the default verifier of Exchange.
    /// </summary>
    async Task<string?> Enter(string name, string password, params (string Name, string Value)[] more)
    {
        string challenge = System.Buffers.Text.Base64Url.EncodeToString(System.Security.Cryptography.SHA256.HashData("verifier"u8));
        using var page = await Post($"authorize?redirect_uri={Back}&state=1&code_challenge={challenge}",
            [("name", name), ("password", password), .. more]);
        return page.Headers.Location is { } back ? HttpUtility.ParseQueryString(back.Query)["code"] : null;
    }

    /// <summary>
    /// Returns null if the services refuse the code. Even then their answer has to be JSON, or the
    /// parsing would throw.
    /// </summary>
    async Task<string?> Exchange(string code, string verifier = "verifier")
    {
        using var token = await Post("token", ("code", code), ("code_verifier", verifier), ("redirect_uri", Back));
        return (string?)JObject.Parse(await token.Content.ReadAsStringAsync())["access_token"];
    }

    Task<HttpResponseMessage> Post(string path, params (string Name, string Value)[] form) =>
        http.PostAsync(new Uri(Backend.Address, $"/signin/{network}/{path}"),
            new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value))));

    // ---- The folder ----

    [Fact]
    public async Task Two_copies_never_share_a_folder()
    {
        // The services of this test already hold the folder, so a second start must fail. The
        // restart then shows that the failed try hasn't left the folder locked.
        await Assert.ThrowsAsync<IOException>(() => Backend.StartShared(Folder, 0, IPAddress.Loopback));
        await Restart();
    }

    /// <summary>
    /// The target is the very file that the services have open, so the copy has to be refused.
    /// </summary>
    [Fact]
    public void No_backup_replaces_the_running_database() =>
        Assert.Throws<IOException>(() => Backend.Copy(Folder, Path.Combine(Folder, "services.db")));

    /// <summary>
    /// Puts a backup into the folder of a killed program, which still has a log of the last writes. Either the running services have made
    /// the backup, or it's a copy of their database from a time when they were stopped.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_backup_starts_with_all_that_it_had_and_nothing_else(bool isMadeByServices)
    {
        // Opens 200 sessions before the backup and 200 after it, and copies the files of the
        // running services as a killed program would leave them. Started as they are, they have
        // all 400 sessions. With the backup in place of the database, but the newer log still
        // beside it, they must have the first 200 and none of the others: replaying that log would
        // mix later writes into the backup.
        string file = Path.Combine(Folder, "services.db"), killed = $"{Folder}.killed";
        string backup = Path.Combine(Directory.CreateDirectory($"{Folder}.backup").FullName, "backup.db");
        string[] before = Open(200);
        if (isMadeByServices) Backend.Copy(Folder, backup);
        else await Restart(() => File.Copy(file, backup));
        string[] after = Open(200);
        Directory.CreateDirectory(killed);
        foreach (string left in Directory.GetFiles(Folder, "services.db*"))
            File.Copy(left, Path.Combine(killed, Path.GetFileName(left)));
        // Proves that the copied files do contain the last writes. Otherwise the second count
        // could be right just because there was no log to replay.
        await using (var next = await Backend.StartShared(killed, 0, IPAddress.Loopback)) Assert.Equal((200, 200), Count(next));

        // The start above may have changed the files, so they are copied afresh before the backup
        // replaces the database.
        foreach (string left in Directory.GetFiles(Folder, "services.db*"))
            File.Copy(left, Path.Combine(killed, Path.GetFileName(left)), overwrite: true);
        File.Copy(backup, Path.Combine(killed, "services.db"), overwrite: true);
        await using (var next = await Backend.StartShared(killed, 0, IPAddress.Loopback)) Assert.Equal((200, 0), Count(next));

        // Both calls use the users "0" to "199", but the keys differ, and Count looks up the keys.
        // So the two groups of sessions can be told apart.
        string[] Open(int count) => [.. Enumerable.Range(0, count).Select(i => Backend.InTurn(() => Backend.Sessions.Open($"{i}")))];

        (int, int) Count(Backend backend) => backend.InTurn(() =>
            (before.Count(key => backend.Sessions.UserOf(key) != null), after.Count(key => backend.Sessions.UserOf(key) != null)));
    }
}
