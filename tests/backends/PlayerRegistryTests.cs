using System.Text.Json.Nodes;
using QarthModule.TeamRef;
using State = QarthModule.TeamRef.TeamDBController.InitializeState;

namespace Zephra.Backends.Tests;

public class PlayerRegistryTests : TestServices
{
    static string Me => KaironHelper.UserId!;
    static User MyData => TeamDBController.MyData;

    void Begin()
    {
        Login();
        Stage.Until(TeamDBController.Initialize());
        Assert.Equal(State.Initialized, TeamDBController.InitState);
    }

    /// <summary>As services do.</summary>
    void Write(string path, string json) => Backend.InTurn(() => Backend.Get<Tree>().Write((path + "/", JsonNode.Parse(json))));

    JsonNode? Read(string path) => Backend.InTurn(() => Backend.Get<Tree>().Read(path + "/"));

    [Fact]
    public void A_player_is_in_the_registry_from_his_first_start_and_hears_what_changes_there()
    {
        Begin();
        Assert.Equal((Me, UserNickNameManager.GetExistingName(), 0), (MyData.UId, MyData.Name, MyData.NameChangeCount));
        List<User> told = [];
        TeamDBController.OnRewardsValueChanged.OnEventAction += told.Add;
        Write($"user_list/{Me}/rewards", """{"a":{"type":0,"count":1},"b":{"type":1,"count":5,"sender":"Bob"}}""");
        Write($"user_list/{Me}/name_change_count", "3");
        Stage.Until(() => told.Count > 0);
        Stage.Seconds(2);
        TeamDBController.OnRewardsValueChanged.OnEventAction -= told.Add;
        Assert.Equal((3, new Reward(QarthModule.TeamRef.RewardType.heart, 5, 0, "Bob")),
            (Assert.Single(told).NameChangeCount, Assert.Single(told[0].Rewards).Value));
        TeamDBController.Clear();
        Assert.Equal((State.NotInitialized, ""), (TeamDBController.InitState, MyData.UId));
        Stage.Until(TeamDBController.Initialize());
        Assert.Equal(5, Assert.Single(MyData.Rewards).Value.RewardCount);
    }

    [Fact]
    public void It_begins_when_the_network_is_back()
    {
        Login();
        TeamDBController.Initialize().Forget(); // that game ends before the answer
        BeginGame();
        TeamDBController.Register();
        Login();
        GlobalNetworkChecker.NetworkStateChanged(false);
        Stage.Until(TeamDBController.Initialize());
        Assert.Equal(State.NotInitialized, TeamDBController.InitState);
        Assert.Equal(DBErrorCode.NoInternetConnection, Stage.Until(TeamDBController.ChangeName("Ann")));
        GlobalNetworkChecker.NetworkStateChanged(true);
        Stage.Until(() => TeamDBController.InitState == State.Initialized);
    }

    [Fact]
    public void It_is_asked_again_after_a_lost_answer()
    {
        Login();
        Backend.Faults["app_v5"] = Fault.Cut;
        Stage.Until(TeamDBController.Initialize());
        Assert.Equal(State.NotInitialized, TeamDBController.InitState);
        Backend.Faults.Mend();
        Stage.Until(() => TeamDBController.InitState == State.Initialized);
    }

    [Fact]
    public void A_new_name_leaves_the_rest_of_the_entry_and_reaches_the_team()
    {
        Begin();
        Write($"user_list/{Me}", """{"uid":"x","name":"Ann","team_id":"t7","utime":7,"rewards":{"r1":{"type":2,"count":5}}}""");
        Write("team_list/t7",
            $$"""{"members":{"{{Me}}":{"user_id":"{{Me}}","user_name":"Ann"},"bob":{"user_id":"bob","user_name":"Bob"} } }""");
        Assert.Equal(DBErrorCode.None, Stage.Until(TeamDBController.ChangeName("Annabel")));
        Assert.Equal(
            """{"name":"Annabel","name_change_count":1,"rewards":{"r1":{"count":5,"type":2}},"team_id":"t7","uid":"x","utime":7}""",
            Read($"user_list/{Me}")!.ToJsonString());
        var team = Stage.Until(Database.Read<Team>("team_list/t7")).Value!;
        Assert.Equal(["Annabel", "Bob"], team.Members.Values.Select(member => member.UserName).Order());
        Assert.False(Stage.Until(Database.Write("team_list/t7/members/bob/user_name", "me")));
    }

    [Fact]
    public void Who_could_not_delete_his_account_is_still_known()
    {
        Begin();
        Backend.Faults["login"] = Fault.Failing;
        Assert.False(Stage.Until(KaironHelper.DeleteUser()).IsOk);
        Stage.Until(() => Read($"user_list/{Me}") != null);
    }

    [Fact]
    public void Others_see_that_a_player_is_there_until_he_has_gone()
    {
        Begin();
        string path = $"connected/{Me}";
        Stage.Until(() => Read(path) != null);
        TeamDBController.Clear();
        Stage.Until(() => Read(path) == null);
    }

    [Fact]
    public void Players_make_no_entries_for_others()
    {
        Begin();
        string dummy = $"{Guid.NewGuid()}_dummy";
        Assert.Equal(DBErrorCode.AlreadyExistUID, Stage.Until(TeamDBController.CreateUser(Me, "Ann")));
        Assert.Equal(DBErrorCode.InappropriateParameter, Stage.Until(TeamDBController.CreateUser("bob", "Bob")));
        Assert.Equal(DBErrorCode.InappropriateParameter, Stage.Until(TeamDBController.CreateDummyUser(dummy, "dummy")).error);
        Profile.SetUserLv(Profile.DeveloperBit);
        LoadingHandler.UseTestDB = 1;
        Assert.Equal("dummy", Stage.Until(TeamDBController.CreateDummyUser(dummy, "dummy")).data.Name);
        Assert.Equal("dummy", Stage.Until(TeamDBController.GetUser(dummy)).data.Name);
        Assert.Equal(DBErrorCode.NotExistUserID, Stage.Until(TeamDBController.GetUser("nobody")).error);
    }
}
