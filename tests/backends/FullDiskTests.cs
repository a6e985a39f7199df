/*
 * Makes a request fail when its database transaction is committed, and checks that neither the
 * records nor the team chat show any trace of it. Each test prepares its players with ordinary
 * requests, has one request refused through Refuse, and then asks the services again for the state
 * from before. Refuse changes the database's schema and the services' answers only for that one
 * request.
 */
using System.Net;
using QarthPlatform.Trovan.Database;

namespace Zephra.Backends.Tests;

/// <summary>The services on a full disk: after each request that fails, everything must be as it was.</summary>
public sealed class FullDiskTests : LoneServices
{
    const string OpenTeam = """{"userName":"Ann","name":"Kite Club","type":"Open","metaData":{"badgeIndex":"3"}}""";

    /// <summary>
    /// Refuse provokes failures on purpose, so text that ends with " failed" doesn't count as a
    /// fault in these tests.
    /// </summary>
    protected override bool IsFault(string text) => !text.EndsWith(" failed");

    /// <summary>
    /// Sends a request that fails at the end of its transaction, because the disk is full. After the request, the disk has room again.
    /// </summary>
    async Task Refuse(Caller caller, string path, object request)
    {
        // The trigger adds a row to "needed" that refers to room 1, which doesn't exist. Because
        // the reference is deferred, every statement of the request succeeds and only the commit
        // fails. This works only for requests that insert into "record". The two tables stay
        // afterwards, so a store can go through this once: a second CREATE TABLE would fail.
        Backend.InTurn(() =>
        {
            Backend.Store.Run("CREATE TABLE room (id INTEGER PRIMARY KEY)");
            Backend.Store.Run("CREATE TABLE needed (id INTEGER REFERENCES room DEFERRABLE INITIALLY DEFERRED)");
            Backend.Store.Run("CREATE TRIGGER full AFTER INSERT ON record BEGIN INSERT INTO needed VALUES (1); END");
        });
        Assert.Equal(HttpStatusCode.InternalServerError, await caller.Send(HttpMethod.Post, path, Json.Compact.Write(request)));
        Backend.InTurn(() => Backend.Store.Run("DROP TRIGGER full"));
    }

    [Fact]
    public async Task A_member_who_could_not_be_thrown_out_stays_and_hears_nothing()
    {
        using Caller ann = new(Backend, "ann"), bob = new(Backend, "bob");
        var teamId = (await ann.Ask("/teams/teams/create", Json.ReadTree(OpenTeam)))["teamId"];
        await bob.Ask("/teams/teams/members/create", new { teamId, name = "Bob" });
        using var line = new EventLine(bob.Key);
        await line.Open(new(Backend.Address, "/teamchat/socket/"), TimeSpan.FromSeconds(15), default);
        // The order of events is the proof. Bob enters the chat, the kick is refused, and only
        // then does he ask for the log. If a notice of the kick had been sent before the commit,
        // it would arrive ahead of the log and fail the check of the event's name.
        await foreach (var (what, json) in line.Events(default))
            if (what == "requestInfo") await line.Send("enterTeamChat", new { teamId });
            else if (what == "enterTeamResult")
            {
                await Refuse(ann, "/teams/teams/members/delete", new { teamId, targetUserId = "bob", deleteType = "Kick" });
                await line.Send("chatlog", new { teamId });
            }
            else
            {
                Assert.Equal("chatlog", what);
                Assert.DoesNotContain("kicked", json);
                break;
            }
        await ann.Ask("/teams/teams/members/delete", new { teamId, targetUserId = "bob", deleteType = "Kick" });
    }

    [Fact]
    public async Task An_account_that_could_not_be_deleted_is_there_with_all_that_belongs_to_it()
    {
        using var anybody = new Caller(Backend, "anybody");
        var account = await anybody.Ask("/login/CreateId", new { });
        using var player = new Caller(Backend, $"{account["userId"]}");
        await player.Ask("/sync/ReplaceDataIfNotEqual", new { nextUpdatedAt = "1", clientData = new { gamedata = "{}" } });
        await Refuse(player, "/login/DeleteId", new { });
        await anybody.Ask("/login/Login", new { userId = account["userId"], password = account["password"] });
        // The data was stored with the time "1", so "isEqual" for the same time shows that it
        // outlived the refused deletion.
        Assert.True((bool)(await player.Ask("/sync/LoadDataIfNotEqual", new { lastUpdatedAt = "1" }))["isEqual"]!);
    }

    /// <summary>The player loses nothing if the services can't store a score: the game sends the whole score again later.</summary>
    [Fact]
    public async Task A_score_that_could_not_be_kept_does_not_count()
    {
        using var ann = new Caller(Backend, "ann");
        await ann.JoinRace("Ann");
        await Refuse(ann, "/race/Submit", new { score = 5 });
        // The score of 5 was refused, so Ann's row must still show the 0 with which she joined.
        Assert.Equal(0, (int)(await ann.Ask("/race/GetMyGroup", new { }))["ranking"]!["Ann|1"]!["score"]!);
    }
}
