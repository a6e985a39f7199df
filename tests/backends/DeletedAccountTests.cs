/*
 * Checks that a deleted account is gone from the services and the computers, and that a failed
 * deletion keeps it. KaironHelper.DeleteUser, the settings dialogue or a plain HTTP request
 * deletes the account. A game that learns of a deletion made elsewhere shows LastWordPopup and
 * quits once that is confirmed. In the next run, the tests call
 * AccountRemover.CheckAccountDeletion after BeginRun and before the start, which then gives a new
 * user at level 1 with 0 stars.
 */
using Choice = Zephra.ResolveDataConflictResult;

namespace Zephra.Backends.Tests;

/// <summary>The deletion of an account: on the services, on this computer and on the player's other computer.</summary>
public sealed class DeletedAccountTests : TwoComputers
{
    [Fact]
    public void A_deleted_account_leaves_nothing_anywhere()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        Use(Second);
        // Settles the conflict between the two computers' progress in favour of the server, so the
        // second computer takes over the account of the first.
        answer = Choice.SelectServer;
        SignIn();
        Assert.True(Stage.Until(LeaderboardDataHelper.UploadAsync("Anna")));
        Assert.True(Stage.Until(KaironHelper.DeleteUser()).IsOk);
        // Kind, key and content are searched as one text, so the user id may not remain in any of
        // them; only rows of the kind "account" are exempt.
        Assert.DoesNotContain(Backend.Store.Rows("SELECT kind || key || json FROM record WHERE kind <> 'account'",
            row => row.GetString(0)), row => row.Contains(user));

        // The other computer learns of the deletion while the game loads. The game tells the player and quits. At its next start, it has a
        // new account.
        SitDownAt(First);
        BeginRun();
        Platform.IsTOSAgreed = true;
        Startup.Start();
        Stage.Until(() => PageManager.CurrentPage != null && !PageManager.IsChanging);
        Stage.Until(() => PopupManager.CurrentPopup is LastWordPopup && !PopupManager.IsChanging);
        Stage.Tap("btnOk");
        Stage.Until(() => App.IsQuitting);
        BeginRun();
        AccountRemover.CheckAccountDeletion();
        StartWithoutPages();
        Assert.Equal((1, 0), (Game.Level, Game.Stars));
        Assert.NotEqual(user, KaironHelper.UserId);
    }

    [Fact]
    public void A_starting_game_hears_at_once_if_its_account_is_deleted_elsewhere()
    {
        Start();
        // Another session of the same user deletes the account, so the running game gets no answer
        // to a request of its own and has to hear of it from the services.
        using var elsewhere = new HttpClient { BaseAddress = Backend.Address,
            DefaultRequestHeaders = { { "apiKey", Backend.InTurn(() => Backend.Sessions.Open(KaironHelper.UserId!)) } } };
        Assert.True(Stage.Until(elsewhere.PostAsync("/login/DeleteId", null)).IsSuccessStatusCode);
        Play(2, First);
        Stage.Until(() => PopupManager.CurrentPopup is LastWordPopup, atMost: 5);
    }

    /// <summary>The way from the settings to the next start. Nothing is deleted without a clear yes.</summary>
    [Fact]
    public void An_account_is_deleted_only_after_a_second_yes()
    {
        Play(5, First);
        string user = KaironHelper.UserId!;
        Daily7RewardManager.IsResting = true;
        Start();
        Tap("btnSetting", "btnDeleteAccount");
        Stage.Tap("dataNotice");
        Assert.False(IsOffered("btnAgree"));
        Stage.Tap("subscribeNotice");
        // Case matters, but the digit and the space do not count: "DE1L ETE" passes as DELETE,
        // "DELETe" does not.
        foreach (var (typed, isRight) in ((string, bool)[])[("DELETe", false), ("DE1L ETE", true)])
        {
            Tap("btnAgree");
            Stage.Type(typed);
            Stage.Frames(2);
            Assert.Equal(isRight, IsOffered("btnDelete"));
            if (!isRight) Tap("btnBack");
        }
        Tap("btnDelete", "btnOk");
        Assert.True(App.IsQuitting);
        Assert.Empty(Alarm.Entrys);

        BeginRun();
        AccountRemover.CheckAccountDeletion();
        StartWithoutPages();
        Assert.Equal((1, 0), (Game.Level, Game.Stars));
        Assert.NotEqual(user, KaironHelper.UserId);

        static bool IsOffered(string button) => World.Find(button) is { IsLive: true };
    }

    [Fact]
    public void An_account_stays_while_a_part_of_it_cannot_be_deleted()
    {
        Play(11, First);
        string user = KaironHelper.UserId!;
        // One failing service makes the whole deletion fail, and the same user must still be ready
        // after the next start.
        Backend.Faults["app_v5"] = Fault.Failing;
        Assert.False(Stage.Until(KaironHelper.DeleteUser()).IsOk);
        StartWithoutPages();
        Assert.Equal((user, true), (KaironHelper.UserId, KaironHelper.IsReady));
    }
}
