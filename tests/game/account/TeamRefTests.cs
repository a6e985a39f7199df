/*
 * Tests how team data is sent and read: the throttling of repeated calls, the translation of error
 * codes, and the reading of JSON with damaged or older content. The tests are independent of each
 * other, and only the first needs a stage, to let time pass.
 */
using QarthModule.TeamRef;

namespace Zephra.Game.Tests;

public sealed class TeamRefTests
{
    [Fact]
    public void A_burst_is_told_once_and_with_its_last_values()
    {
        var stage = new Stage();
        List<(int, string)> told = [];
        var action = new ThrottleAction<int, string>(1);
        action.OnEventAction += told.Add;
        for (int i = 0; i < 10; i++)
        {
            action.ThrottleInvoke(i, $"{i}");
            stage.Seconds(0.3);
        }
        // The calls went on for three seconds, yet nothing was told, because each call starts the
        // wait of one second again. 0.3 seconds have passed since the last one, so 0.8 more are
        // enough.
        Assert.Empty(told);
        stage.Seconds(0.8);
        action.ThrottleInvoke(10, "ten");
        stage.Seconds(1.1);
        Assert.Equal([(9, "9"), (10, "ten")], told);
    }

    /// <summary>
    /// Trouble.Refused is the same in each case, so the text of the code decides. Codes without a
    /// counterpart become NoInternetConnection.
    /// </summary>
    [Theory]
    [InlineData(ErrorCode.None, DBErrorCode.None)]
    [InlineData(ErrorCode.TransactionFail, DBErrorCode.TransactionFail)]
    [InlineData(ErrorCode.KickMemberID, DBErrorCode.KickMemberID)]
    [InlineData(ErrorCode.InappropriateParameter, DBErrorCode.InappropriateParameter)]
    [InlineData(ErrorCode.EventTimeExpired, DBErrorCode.NoInternetConnection)]
    [InlineData((ErrorCode)5, DBErrorCode.NoInternetConnection)]
    public void The_entrys_words_are_the_registrys(ErrorCode said, DBErrorCode meant) =>
        Assert.Equal(meant, new Answer<User>(null, Trouble.Refused, $"{said}").ToDBErrorCode());

    [Fact]
    public void A_row_that_makes_no_sense_hides_no_other()
    {
        // Ann's level is no number and "c" is no object, so both rows are dropped. Bob is found
        // under his user_id and not under "b", while rewards keep their own keys.
        Assert.Equal(["bob"], Json.Compact.Read<Team>("""
            {"uid":"t7","members":{"a":{"user_id":"ann","level":"high"},"b":{"user_id":"bob"},"c":7}}
            """)!.Members.Keys);
        Assert.Equal(["r2"], Json.Compact.Read<User>("""
            {"uid":"ann","rewards":{"r1":{"type":1,"count":{}},"r2":{"type":1,"count":5},"r3":"much"}}
            """)!.Rewards.Keys);
        // A list in place of an object gives an empty dictionary, not null or an exception.
        Assert.Empty(Json.Compact.Read<User>("""{"uid":"ann","rewards":[1,2]}""")!.Rewards);
    }

    /// <summary>In the service's answer, Ann has two entries, and nothing tells whether Bob is online.</summary>
    [Fact]
    public void A_team_reads_as_an_older_service_kept_it()
    {
        var team = Json.Compact.Read<Team>("""
            {"uid":"t7","closed":true,"chat_id":"c",
             "members":{"a":{"user_id":"ann","connected":false},"b":{"user_id":"ann","level":9},"c":{"user_id":"bob"}}}
            """)!;
        // Three rows make two members, since both of Ann's share one user_id.
        Assert.Equal((true, "c", 2), (team.IsClosed, team.ChatId, team.Members.Count));
        Assert.Equal((true, false), (team.Members["ann"].isOnline, team.Members["bob"].isOnline));
        // 1L << 40 is 1099511627776, which wouldn't fit into 32 bits.
        Assert.Equal(new ChatMessage { UId = "m", SendTime = 1L << 40, Type = ChatType.JoinRequest },
            Json.Compact.Read<ChatMessage>("""{"uid":"m","send_time":1099511627776,"type":4}"""));
    }
}
