/*
 * Plays sign-ins and sign-outs against the test backend, all driven through one Stage, whose Until
 * runs the game until a task or condition is done. SignIn answers the sign-in page, syncs and
 * settles; Look then reads team, cup, race and leaderboard into a Standing. As a record, a
 * Standing compares by value, so one Equal covers the whole state. BeginAnna builds the state that
 * the first two tests sign out of and return to.
 */
using QarthPlatform.Trovan;

namespace Zephra.Backends.Tests;

/// <summary>
/// A player who has signed out and comes back finds all progress again, even if another player has used the computer since.
/// </summary>
public sealed class SignOutTests : TestServices
{
    /// <summary>A player's places among others: in the team, in leagues and in the race.</summary>
    sealed record Standing(string? User, string Team, MemberRank Rank, string? Cup, int Rounds, string? Race, string Name);

    readonly Stage stage;

    public SignOutTests()
    {
        Backend.Clock.Set(Clock.UtcNow);
        // All levels are cleared from the start, which the last test relies on.
        stage = new GameFlow(cleared: Root.Data.pack.levelRecords.Count).Stage;
        stage.Until(() => LoadingHandler.IsInitSyncComplete && KaironHelper.IsReady && GoldenCupManager.GetSeasonNumber() >= 0);
    }

    public override void Dispose()
    {
        // The resolver is set through the static helper, so a test's own choice would otherwise
        // outlast it.
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        base.Dispose();
    }

    static TeamDBController Team => TeamDBController.Instance;

    void SignIn(string person)
    {
        // Has to be set before the login, which opens the page that it answers.
        App.Browse = page => ChooseIn(page, person);
        stage.Until(KaironHelper.SocialLogin(LoginBridge.TYPE.GOOGLE));
        Assert.True(KaironHelper.IsSocialLoggedIn);
        Assert.Equal(SyncResult.Success, stage.Until(MirraneHelper.Sync()));
        Settle();
    }

    void Settle()
    {
        // An upload may begin a little later. Without these seconds, the condition below could
        // hold before anything has been sent.
        stage.Seconds(2);
        stage.Until(() => !WebRequestHelper.IsBusy && !MirraneHelper.IsUploading);
    }

    Standing Look()
    {
        // Brings the team and the cup up to date, since the result below is read from their
        // properties. Single then throws unless exactly one row is the player's.
        stage.Until(Task.WhenAll(Team.UpdateMyInfoAsync(), GoldenCupManager.Init()));
        var race = stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true));
        var rows = stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players))!;
        return new(KaironHelper.UserId, Team.TeamData.Name, Team.MyRank, GoldenCupManager.TableInfo?.tableId,
            GoldenCupManager.GetCurrentRoundIndex(), race?.LeaderboardData.GroupId,
            rows.Single(row => row.IsMine).Name);
    }

    /// <summary>Signs in as Anna, who leads a team, plays for the cup and in the race, and is on the leaderboards.</summary>
    Standing BeginAnna()
    {
        SignIn("marisol");
        stage.Until(UserNickNameManager.SetNameAsync("Anna"));
        Assert.Equal(DBErrorCode.None, stage.Until(Team.CreateMyTeamAsync("Kite Club", "We fly.", 1, 0, isClosed: false)));
        // One cleared level makes one round, the 1 expected below.
        GoldenCupManager.LevelClear();
        stage.Until(TolvarRaceHelper.JoinAsync());
        stage.Until(LeaderboardDataHelper.UploadAsync("Anna"));
        Settle();
        var anna = Look();
        Assert.Equal(("Kite Club", MemberRank.Leader, 1, "Anna"), (anna.Team, anna.Rank, anna.Rounds, anna.Name));
        Assert.True(anna is { Cup.Length: > 0, Race.Length: > 0 });
        return anna;
    }

    [Fact]
    public void Signing_out_costs_nothing()
    {
        var anna = BeginAnna();
        StarterKitPopup.Open().Forget();
        stage.Until(() => GameFlow.Popup == nameof(StarterKitPopup) && !PopupManager.IsChanging);
        stage.Seconds(0.5);
        stage.Tap("btnBuy");
        stage.Seconds(3);
        KaironHelper.SocialLogout();
        Assert.Equal(anna, Look());
        // A round played while signed out still belongs to Anna: she had 1, and has 2 after
        // signing in again.
        GoldenCupManager.LevelClear();
        Settle();
        SignIn("marisol");
        Assert.Equal((anna with { Rounds = 2 }, false), (Look(), StarterKitManager.CanShow()));
    }

    /// <summary>The next player has reached level 112 elsewhere, and goes on with that save.</summary>
    [Fact]
    public void The_next_player_sees_and_takes_nothing_of_the_last_one()
    {
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) => Task.FromResult(ResolveDataConflictResult.SelectServer)));
        var anna = BeginAnna();
        Preferences.SetText("WHATEVER_A_FEATURE_KEEPS", "Anna's");
        KaironHelper.SocialLogout();
        GoldenCupManager.LevelClear();
        SignIn("yui");
        var next = Look();
        // User and name are taken from the result itself, so the comparison is about the rest: no
        // team, rank, cup, rounds or race.
        Assert.Equal((new(next.User, "", MemberRank.None, null, 0, "", next.Name), "LEVEL-112"), (next, GameFlow.NextLevel));
        // Searches the values of all preferences, so a feature that keeps something under a new
        // key is covered too.
        Assert.DoesNotContain(Preferences.Copy().Values, value => $"{value}".Contains("Anna") || $"{value}".Contains(anna.User!));

        KaironHelper.SocialLogout();
        SignIn("marisol");
        Assert.Equal(anna with { Rounds = 2 }, Look());
        KaironHelper.SocialLogout();
        SignIn("yui");
        Assert.Equal((next.User, 112), (KaironHelper.UserId, Root.Data.gameData.LevelNumber));
    }

    [Fact]
    public void Once_all_levels_are_cleared_the_last_ones_number_is_shown()
    {
        DatasyncSignResultPopup.Open(isIn: false).Forget();
        stage.Until(() => GameFlow.Popup == nameof(DatasyncSignResultPopup));
        Assert.Contains(World.All<Label>(), label => label.Text == $"Lv.{Root.Data.pack.levelRecords.Count}");
    }
}
