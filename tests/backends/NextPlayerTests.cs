using System.Text.RegularExpressions;
using QarthModule.ChampionsLeague;
using QarthModule.TeamRef;

namespace Zephra.Backends.Tests;

/// <summary>Another player signs in while the services still answer requests of the previous player.</summary>
public sealed partial class NextPlayerTests : TestServices
{
    /// <summary>
    /// Values that differ in each run: ids, times of day, names that the game has made up, and how often the save was changed.
    /// </summary>
    [GeneratedRegex("""[0-9A-Fa-f-]{12,}|\d+:\d+:[\d.]+|Player\d{4}|(?i:revision)\W+\d+|"Former":\[[^]]*\]""")]
    private static partial Regex Passing { get; }

    public override void Dispose()
    {
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        base.Dispose();
    }

    /// <summary>
    /// Signs in another player after Anna. Returns all that is then stored about that player, on this computer and by the services.
    /// </summary>
    string[] SignInAfterAnna(bool areServicesSlow)
    {
        BeginRun();
        Backend.Clock.Set(Clock.UtcNow);
        var stage = new GameFlow(cleared: Root.Data.pack.levelRecords.Count).Stage;
        stage.Until(() => LoadingHandler.IsInitSyncComplete && KaironHelper.IsReady && GoldenCupManager.GetSeasonNumber() >= 0);
        stage.Until(UserNickNameManager.SetNameAsync("Anna"));
        GoldenCupManager.LevelClear();
        stage.Until(TolvarRaceHelper.JoinAsync());
        stage.Until(FirebaseRanking.CheckRanking());
        string anna = KaironHelper.UserId!;
        Post("/gifts/send", new { userId = anna, type = "inventory", itemId = "hammer", itemCount = 3 });
        Backend.InTurn(() => Backend.Get<RewardExchange>().Give(new(anna, "goldencup", [new("coin", 5000)])));

        if (areServicesSlow)
        {
            // The answers to the first player's requests come when the next player is already there. Only the services for the sign-in
            // aren't slow.
            (Backend.Faults.SlowSeconds, Backend.Faults[""]) = (1, Fault.Slow);
            foreach (string service in (string[])["signin", "login", "sync"]) Backend.Faults[service] = Fault.None;
        }
        var asked = AskAll();
        if (!areServicesSlow) stage.Until(asked);
        App.Browse = page => ChooseIn(page, "yui");
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) =>
        {
            if (areServicesSlow) AskAll().Forget();
            return Task.FromResult(ResolveDataConflictResult.SelectServer);
        }));
        Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, stage.Until(KaironHelper.SocialLogin(LoginBridge.TYPE.GOOGLE)));
        stage.Seconds(5);
        Backend.Faults.Mend();
        stage.Until(() => !WebRequestHelper.IsBusy);
        stage.Until(AskAll()); // the same requests for the next player
        stage.Seconds(5);
        stage.Until(() => !WebRequestHelper.IsBusy && !MirraneHelper.IsUploading);

        string yui = KaironHelper.UserId!;
        var atServices = Backend.InTurn(() => Backend.Store.Rows(
            "SELECT kind || ' ' || key || ' ' || json FROM record WHERE kind NOT IN ('session', 'account')",
            row => row.GetString(0)));
        // Leaves out this computer's own counters: they go on counting when the player changes.
        var here = Preferences.Copy().Where(kept => !kept.Key.StartsWith("here/AEO_") && kept.Value is not "")
            .Select(kept => $"{kept.Key} {kept.Value}");
        return [.. here.Concat(atServices.Where(row => row.Contains(yui))).Select(kept => Passing.Replace(kept, "")).Order()];
    }

    /// <summary>Sends all kinds of requests for which the game expects an answer.</summary>
    static Task AskAll()
    {
        LeaderboardDataHelper.UploadPlayerData();
        return Task.WhenAll(
            CustomYulfenHelper.Load(),
            ExchangeRewardExtension.CheckAndConsumeRewardWithRewardPopup(_ => Task.CompletedTask, COFFREY_WHERE.event_goldencup),
            GoldenCupManager.Init(), GoldenCupManager.RefreshUsers(), ChampionsLeagueManager.RequestGetChampionsLeague(),
            TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true), TolvarRaceHelper.SubmitAsync(), FirebaseRanking.CheckRanking(),
            LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players), TeamDBController.Initialize(),
            UserNickNameManager.SyncName(), ControlCenter.GetControlCenterInfo());
    }

    [Fact]
    public void However_slow_the_services_are_the_next_player_finds_nothing_of_the_last()
    {
        var expected = SignInAfterAnna(areServicesSlow: false);
        ChangeServices();
        Assert.Equal(expected, SignInAfterAnna(areServicesSlow: true));
    }
}
