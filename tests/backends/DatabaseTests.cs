/*
 * Runs the game's Database client against the backend's tree of JSON nodes. The constructor logs
 * in first, because the player's own path, mine, is built from the user id. The tests wait for the
 * client with Stage.Until, while WriteAsOthers changes the tree directly inside the backend and so
 * is not bound to the player's rights.
 */
using System.Text.Json.Nodes;

namespace Zephra.Backends.Tests;

public sealed class DatabaseTests : TestServices
{
    sealed record Ann(string? name, int level);

    readonly string mine;

    public DatabaseTests()
    {
        Login();
        mine = $"user_list/{KaironHelper.UserId}";
    }

    Answer<T> Read<T>(string path) => Stage.Until(Database.Read<T>(path));

    /// <summary>Writes a node as if another player had done so.</summary>
    void WriteAsOthers(string path, JsonNode? value) => Backend.InTurn(() => Backend.Get<Tree>().Write((path + "/", value)));

    [Fact]
    public void Players_write_what_is_theirs_and_nothing_else()
    {
        Assert.True(Stage.Until(Database.Write(mine, new Ann("Ann/\"ä", 3))));
        Assert.True(Stage.Until(Database.Update(mine, new Dictionary<string, object?> { ["level"] = 4 })));
        Assert.Equal(new Ann("Ann/\"ä", 4), Read<Ann>(mine).Value);
        Assert.True(Stage.Until(Database.Write($"{mine}/level", null)));
        Assert.Equal(new Ann("Ann/\"ä", 0), Read<Ann>(mine).Value);

        WriteAsOthers("user_list/bob/name", "Bob");
        // Another player's node, the parent of both, a detour through "..", the root and an
        // unknown branch are all refused.
        foreach (string path in (string[])["user_list/bob", "user_list", $"{mine}/../bob", "", "elsewhere"])
            Assert.False(Stage.Until(Database.Write(path, "me")), path);
        // A key with a slash reaches a deeper node, so the rights have to hold for the joined
        // path, too.
        Assert.False(Stage.Until(Database.Update("user_list", new Dictionary<string, object?> { ["bob/name"] = "me" })));
        Assert.Equal("Bob", Read<Ann>("user_list/bob").Value?.name);
        Assert.Equal(new Answer<Ann>(null), Read<Ann>("user_list/nobody"));
    }

    [Fact]
    public void A_change_takes_in_what_others_did_meanwhile()
    {
        int asked = 0;
        var changed = Stage.Until(Database.Change<int>($"{mine}/level", now =>
        {
            // The level starts as 0. The first two calls see 0 and 10 and are overtaken by writes
            // of 10 and 20, so their results are discarded; the third sees 20 and returns 21.
            if (asked++ < 2) WriteAsOthers($"{mine}/level", now + 10);
            return now + 1;
        }));
        Assert.Equal((21, 3), (changed.Value, asked));
        Assert.Equal(21, Read<int>($"{mine}/level").Value);
    }

    [Fact]
    public void A_listener_hears_every_change_also_after_a_fault()
    {
        Backend.Faults["database"] = Fault.Failing;
        Dictionary<string, Ann>? group = [];
        string heard = "";
        using var line = Database.Listen<Dictionary<string, Ann>>("push/7", rows =>
        {
            group = rows;
            heard += rows?.Count ?? 0;
        });
        Stage.Seconds(3);
        Backend.Faults.Mend();
        Stage.Until(() => heard == "0");
        WriteAsOthers("push/7/bob", new JsonObject { ["name"] = "2026-05-01T10:00:00Z", ["level"] = 5 });
        Stage.Until(() => heard == "01");
        WriteAsOthers("push/7/bob/level", 6);
        Stage.Until(() => group?["bob"].level == 6);
        Assert.Equal("2026-05-01T10:00:00Z", group!["bob"].name);
        // Removing the parent has to reach the listener below it, as null.
        WriteAsOthers("push", null);
        Stage.Until(() => group == null);
    }

    [Fact]
    public void A_listener_whose_key_has_expired_gets_another()
    {
        // The client has read with the old session before all sessions of the player are ended.
        Read<Ann>(mine);
        Backend.InTurn(() => Backend.Sessions.EndAll(KaironHelper.UserId!));
        Login();
        bool isHeard = false;
        using var line = Database.Listen<Ann>(mine, _ => isHeard = true);
        Stage.Until(() => isHeard);
    }
}
