/*
 * Checks how messages from the chat service become the lines that a team sees. JSON goes through
 * the connector's own conversion and then into a team controller, either as a whole log or one
 * message at a time. The last test also covers the way back, in which a sent message stays a draft
 * until the chat brings it.
 */
using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Database;
using static QarthPlatform.Trovan.Database.TeamCalls;

namespace Zephra.Game.Tests;

public sealed class ChatLogTests
{
    static QarthPlatform.Trovan.ChatMessage Read(string json) =>
        QarthChatServerConnector.ToMessage(Json.Compact.Read<QarthChatServerConnector.ChatLogData>(json)!);

    /// <summary>Some services write the list of givers as a text within the message.</summary>
    [Theory]
    [InlineData("""{"type":"h","senders":["ann"]}""", "ann")]
    [InlineData("""{"type":"h","extra":"","senders":["ann"]}""", "ann")]
    [InlineData("""{"type":"h","extra":"{\"sender\":[\"bob\",\"cleo\"]}"}""", "bob cleo")]
    [InlineData("""{"type":"h","extra":"?"}""", "")]
    public void A_request_knows_who_has_given_hearts(string json, string givers) =>
        Assert.Equal(givers, string.Join(' ', Read(json).HeartSenderIdList));

    /// <summary>
    /// Each id equals its type, so the ids that are left show which types are kept: k, e and ?
    /// vanish, and the others stay in their order.
    /// </summary>
    [Fact]
    public void What_only_tells_the_game_something_is_no_line_of_the_chat()
    {
        var team = new TeamDBController(new());
        team.OnChatMessageListUpdated([.. "nkeshj?".Select(letter => Read($$"""{"_id":"{{letter}}","teamId":"","type":"{{letter}}"}"""))]);
        Assert.Equal("nshj", string.Concat(team.Chats.Select(message => message.UId)));
    }

    /// <summary>
    /// Handed over as 3, 1, 2 with times of 03:00, 01:00 and 02:00, the messages must be sorted by
    /// time to read 123.
    /// </summary>
    [Fact]
    public void However_a_service_sorts_the_log_it_reads_as_it_was_said()
    {
        var team = new TeamDBController(new());
        team.OnChatMessageListUpdated([.. "312".Select(hour =>
            Read($$"""{"_id":"{{hour}}","teamId":"","type":"n","createdAt":"2025-01-01T0{{hour}}:00:00Z"}"""))]);
        Assert.Equal("123", string.Concat(team.Chats.Select(message => message.UId)));
    }

    /// <summary>The game must recognise its own message in the chat: else it would send it again and again.</summary>
    [Fact]
    public void A_message_has_arrived_whatever_the_service_calls_it()
    {
        var stage = BeginAnew();
        KaironHelper.Pretend("me");
        // Only the two reads that load the team get data; other calls, such as sending, get null.
        // The team must be loaded before the messages are sent.
        Server.Fake(call => call switch
        {
            MyMemberRead => new MemberInfo(new("t", "me", "Me", "Member", 0, 0, null, null)),
            TeamReadInfo => new TeamInfo(30, new("t", "Team", "", 0, "Open", ["me"], null, null, ""), null),
            _ => null,
        });
        var team = new TeamDBController(new());
        stage.Until(team.UpdateMyInfoAsync());
        for (int i = 0; i < 2; i++) team.SendNormalChatMessageAsync("Hi").Forget();
        // Sender, type and text match the drafts here as well, yet both stay: only the id differs
        // from the next one. The message 17 then clears one draft, not both, although their texts
        // are the same.
        Hear("me-on-another-computer");
        Assert.Equal(2, team.Drafts.Count);
        Hear("17");
        Assert.Single(team.Drafts);

        void Hear(string id) =>
            team.OnChatMessageAdded(Read($$"""{"_id":"{{id}}","teamId":"t","type":"n","userId":"me","context":"Hi"}"""));
    }
}
