using System.Net.Http.Json;
using Choice = Zephra.ResolveDataConflictResult;

namespace Zephra.Backends.Tests;

/// <summary>
/// A computer gets into its player's account, whatever has happened to the password, the session or the services. Nobody else gets in.
/// </summary>
public sealed class LoginTests : TwoComputers
{
    /// <summary>The caller has a session and a sign-in of their own, and knows all ids of another player.</summary>
    [Fact]
    public void Anothers_ids_open_nothing()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        Use(Second);
        App.Browse = page => ChooseIn(page, "oleh");
        SignIn();
        string password = Secret("KAIRON_LOGIN_INFO", "password"), token = Secret("GO_LB_INFO", "token");
        (string, object)[] requests =
        [
            ("Login", new { userId = user, password }),
            ("GetSocialId", new { socialType = "GOOGLE", socialId = "marisol", token }),
            ("GetSocialId", new { socialType = "FACEBOOK", socialId = "oleh", token }),
            ("LinkSocialId", new { socialType = "GOOGLE", socialId = "marisol", token, previousId = user }),
            ("UnlinkSocialId", new { socialType = "GOOGLE", socialId = "marisol", token }),
        ];
        using var client = new HttpClient { BaseAddress = Backend.Address,
            DefaultRequestHeaders = { { "apiKey", KaironHelper.SessionKey } } };
        Assert.All(requests, request => Assert.DoesNotContain("success",
            client.PostAsJsonAsync($"/login/{request.Item1}", request.Item2).Result.Content.ReadAsStringAsync().Result));
        Assert.Equal(At(11, First), OnServer(user));

        static string Secret(string file, string name) => Credentials.Read<Dictionary<string, string>>(file)![name];
    }

    /// <summary>The services have lost all their data, and with it the player's account.</summary>
    [Fact]
    public void Services_that_do_not_know_the_account_get_all_of_the_game()
    {
        Play(11, First);
        string user = KaironHelper.UserId!;
        ChangeServices();
        StartWithoutPages();
        Assert.NotEqual(user, KaironHelper.UserId);
        Assert.Equal((At(11, First), At(11, First)), (Game, OnServer(KaironHelper.UserId!)));
    }

    [Fact]
    public void A_session_that_ended_is_followed_by_another_for_who_knows_the_password()
    {
        Play(11, First);
        string key = KaironHelper.SessionKey!;
        Stage.Seconds(61);
        Backend.InTurn(() => Backend.Sessions.EndAll(KaironHelper.UserId!));
        Play(12, First);
        Stage.Until(() => KaironHelper.SessionKey != key);
        Play(13, First);
        Assert.Equal(At(13, First), OnServer(KaironHelper.UserId!));
    }

    /// <summary>
    /// While the login fails, the player isn't told to restart the game, and the game doesn't ask the services every few seconds.
    /// </summary>
    [Fact]
    public void A_login_that_fails_now_leads_to_the_same_account_later()
    {
        string user = KaironHelper.UserId!;
        Stage.Seconds(61);
        Backend.InTurn(() => Backend.Sessions.EndAll(user));
        Backend.Faults["login"] = Fault.Refusing;
        Play(12, First);
        Stage.Until(() => KaironHelper.CurrentState == LoginState.Disconnected);
        Stage.Seconds(600);
        Assert.InRange(KaironHelper.RetryInitCount, 4, 7);
        Backend.Faults.Mend();
        Stage.Until(() => KaironHelper.IsReady, atMost: 301);
        Assert.Equal(user, KaironHelper.UserId);
    }

    /// <summary>
    /// The player keeps the save in any case. A player who is signed in also keeps the account, as this proves whose it is.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_refused_player_finds_a_way_in(bool isSignedIn)
    {
        Play(11, First);
        if (isSignedIn) SignIn();
        string user = KaironHelper.UserId!;
        Credentials.Write("KAIRON_LOGIN_INFO", new { userId = user, password = "not the right one" });
        for (int start = 0; start < 2; start++)
        {
            StartWithoutPages();
            Assert.Equal((isSignedIn, !isSignedIn, isSignedIn),
                (KaironHelper.UserId == user, LostAccount.IsToTell, KaironHelper.IsSocialLoggedIn));
            Assert.Equal((At(11, First), At(11, First)), (Game, OnServer(KaironHelper.UserId!)));
        }
        if (!isSignedIn) Assert.Equal(LoginResult.Success, SignIn());
        Assert.Empty(asked);
    }

    /// <summary>At another computer, the player has linked their social account to the account there.</summary>
    [Fact]
    public void A_refused_player_with_another_account_elsewhere_finds_a_way_in()
    {
        SignIn();
        string user = KaironHelper.UserId!;
        Use(Second);
        answer = Choice.SelectClient;
        Play(11, Second);
        SignIn();
        SitDownAt(First);
        Credentials.Write("KAIRON_LOGIN_INFO", new { userId = user, password = "not the right one" });
        StartWithoutPages();
        Assert.True(KaironHelper.IsReady);
    }

    /// <summary>This computer's password stays valid, however often another computer signs in and out.</summary>
    [Fact]
    public void Nobody_is_locked_out_by_another_computer()
    {
        answer = Choice.SelectServer;
        SignIn();
        string user = KaironHelper.UserId!;
        Use(Second);
        for (int i = 0; i < 42; i++)
        {
            App.Browse = page => ChooseIn(page, i % 2 == 0 ? "marisol" : "yui");
            Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, SignIn());
            Assert.Equal(i % 2 == 0, user == KaironHelper.UserId);
            KaironHelper.SocialLogout();
        }
        App.Browse = _ => throw new InvalidOperationException("nobody has to sign in again");
        Use(First);
        Assert.Equal((user, true), (KaironHelper.UserId, KaironHelper.IsSocialLoggedIn));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"userId\": \"a1b2")]
    public void A_damaged_key_to_the_account_has_a_copy(string damage)
    {
        string user = KaironHelper.UserId!, file = Path.Combine(Folders.Data, "credentials", "KAIRON_LOGIN_INFO");
        File.WriteAllText(file, damage);
        StartWithoutPages();
        Assert.Equal((user, damage), (KaironHelper.UserId, File.ReadAllText($"{file}.old")));
        File.Delete(file);
        StartWithoutPages();
        Assert.Equal(user, KaironHelper.UserId);
    }

    [Fact]
    public void A_disk_that_refuses_everything_keeps_nobody_out()
    {
        string user = KaironHelper.UserId!, file = Path.Combine(Folders.Data, "credentials", "KAIRON_LOGIN_INFO");
        File.WriteAllText(file, "");
        foreach (string end in (string[])[".old", ".new", ".copy.new"]) Directory.CreateDirectory(Path.Combine(file + end, "refused"));
        StartWithoutPages();
        Assert.Equal((user, true), (KaironHelper.UserId, KaironHelper.IsReady));
    }

    /// <summary>
    /// Two folders of the game are two players, whether they run in turns or at the same time, and whichever has the usual port.
    /// </summary>
    [Fact]
    public void Games_of_one_machine_keep_to_themselves()
    {
        var before = Backend;
        Backend[] own = [.. new[] { First, Second }
            .Select(i => Task.Run(() => Backend.StartOwn(Path.Combine(home, $"{GetHashCode()}", $"own{i}"))).Result)];
        string?[] users = [null, null];
        foreach (int level in (int[])[5, 6, 7])
            foreach (int i in (int[])[0, 1])
            {
                Backend = own[i];
                Use(i + 3);
                if (users[i] != null) Assert.Equal((users[i], At(level - 1, i)), (KaironHelper.UserId, Game));
                users[i] = KaironHelper.UserId;
                Play(level, i);
            }
        Assert.NotEqual(users[0], users[1]);
        Assert.Empty(asked);
        foreach (var services in own)
        {
            Backend = services;
            EndServices();
        }
        Backend = before;
    }

    /// <summary>
    /// The player uses their own services, then a friend's, and then their own again. The accounts have nothing to do with each other.
    /// </summary>
    [Fact]
    public void With_other_services_a_player_has_another_account()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        var own = Backend;
        Backend = BeginServices();
        Server.HomeName = "friend";
        StartWithoutPages();
        Play(12, First);
        Assert.Equal((At(12, First), false, false),
            (OnServer(KaironHelper.UserId!), KaironHelper.UserId == user, KaironHelper.IsSocialLoggedIn));
        EndServices();
        (Backend, Server.HomeName) = (own, "");
        StartWithoutPages();
        Assert.Equal((user, true, At(12, First)), (KaironHelper.UserId, KaironHelper.IsSocialLoggedIn, OnServer(user)));
        Assert.Empty(asked);
    }
}
