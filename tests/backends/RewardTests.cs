/*
 * Checks that rewards which the service keeps for a player reach the wallet once, as a whole, and
 * even after failures. Give puts a reward into the service's store, and Consume lets the game
 * fetch it and looks at the wallet at the moment of showing. Both need the account from the log-in
 * in the constructor. Consume leaves the exchange service failing once a reward was shown, so a
 * test has to mend the faults before the service can answer again.
 */
using QarthModule.ExchangeReward;
using QarthModule.TeamRef;

namespace Zephra.Backends.Tests;

public sealed class RewardTests : TestServices
{
    /// <summary>
    /// Has to fit the reason "goldencup", under which Give stores the rewards.
    /// </summary>
    const COFFREY_WHERE Where = COFFREY_WHERE.event_goldencup;

    static readonly ExchangeRewardProtocol.Item[] prize = [new("coin", 50), new("hammer", 2)];

    /// <summary>
    /// The hammers owned at each showing. If the reward came into the wallet only after its popup,
    /// the number here would be too small by 2.
    /// </summary>
    readonly List<int> shown = [];

    public RewardTests() => Login();

    void Give(string user, params ExchangeRewardProtocol.Item[] more) =>
        Backend.InTurn(() => Backend.Get<RewardExchange>().Give(new(user, "goldencup", [.. prize, .. more])));

    /// <summary>
    /// The callback runs while the reward is being shown. From then on the service fails, so the
    /// game can't report that the reward was handed out, as if the line broke at the worst moment.
    /// </summary>
    bool Consume() => Stage.Until(ExchangeRewardExtension.CheckAndConsumeRewardWithRewardPopup(reward =>
    {
        shown.Add(Wallet.GetItemCount("hammer"));
        Backend.Faults["exchangeReward_v2"] = Fault.Failing;
        return Task.CompletedTask;
    }, Where));

    static (int, int) Owned => (Coins, Wallet.GetItemCount("hammer"));

    /// <summary>
    /// The service still has the reward after the restart, because the report has failed, so the
    /// game fetches it again and must know from its own store that the items were handed out. In
    /// the end, one record is left: the one for somebody else.
    /// </summary>
    [Fact]
    public void All_of_a_reward_is_the_players_before_it_is_shown_and_only_once()
    {
        var (coins, hammers) = Owned;
        Give(KaironHelper.UserId!);
        Give("somebody else");
        Assert.True(Consume());
        Assert.Equal((coins + 50, hammers + 2), Owned);
        Assert.Equal([hammers + 2], shown);
        CustomYulfenHelper.HandleItemInfo(new("1", "inventory", "thunder", "", 1)); // a gift from another service comes in between

        // The program is killed before the service learns that the reward was handed out.
        Preferences.Flush();
        Preferences.Open(Folders.Data);
        BeginRun();
        Login();
        Backend.Faults.Mend();
        Assert.True(Consume());
        Stage.Until(() => CountRecords("reward") == 1);
        Assert.Equal((coins + 50, hammers + 2), Owned);
    }

    /// <summary>
    /// If a reward has an item that the game can't hand out, the game takes nothing of this reward: the rest would be lost.
    /// </summary>
    [Theory]
    [InlineData("moon", 1)]
    [InlineData("thunder", -5)]
    public void What_a_later_version_may_know_waits_for_it_as_a_whole(string id, int count)
    {
        var (coins, hammers) = Owned;
        Give(KaironHelper.UserId!, new ExchangeRewardProtocol.Item(id, count));
        Give(KaironHelper.UserId!);
        // False doesn't mean that nothing came: the second reward, which has only known items, is
        // handed out all the same. The record left at the end is the one with the item that the
        // game can't hand out.
        Assert.False(Consume());
        Backend.Faults.Mend();
        Assert.False(Consume());
        Stage.Until(() => CountRecords("reward") == 1);
        Assert.Equal((coins + 50, hammers + 2), Owned);
    }

    /// <summary>
    /// A reward for another database stays hidden until the game names that database. With a blank
    /// name for the game, the result is null and not an empty list.
    /// </summary>
    [Fact]
    public void Each_game_and_each_developers_database_has_its_own_rewards()
    {
        Backend.InTurn(() => Backend.Get<RewardExchange>().Give(new(KaironHelper.UserId!, "goldencup", prize, "TEST_DB")));
        Assert.Empty(Stage.Until(ExchangeRewardExtension.CheckRewards())!);
        ExchangeRewardManager.SetDefaultInfo("zephra", "TEST_DB");
        Assert.Single(Stage.Until(ExchangeRewardExtension.CheckRewards())!);
        ExchangeRewardManager.SetDefaultInfo(" ", null);
        Assert.Null(Stage.Until(ExchangeRewardExtension.CheckRewards()));
    }

    /// <summary>
    /// Both claims start before the log-in has ended. The first gets the reward and the second gets
    /// false, so the coins grow by 50 and not by 100.
    /// </summary>
    [Fact]
    public void Asking_twice_during_the_login_brings_a_reward_once()
    {
        var (coins, _) = Owned;
        Give(KaironHelper.UserId!);
        var login = KaironHelper.InitAsync();
        Task<bool>[] claims = [.. Enumerable.Range(0, 2)
            .Select(_ => ExchangeRewardExtension.CheckAndConsumeRewardWithRewardPopup(_ => Task.CompletedTask, Where))];
        Stage.Until(login);
        Assert.Equal([true, false], Stage.Until(Task.WhenAll(claims)));
        Assert.Equal(coins + 50, Owned.Item1);
    }

    /// <summary>
    /// An unusable answer must not use up the reward: nothing is added now, and the same reward
    /// comes once the service is mended.
    /// </summary>
    [Fact]
    public void What_cannot_be_fetched_now_comes_later()
    {
        var (coins, _) = Owned;
        Give(KaironHelper.UserId!);
        Backend.Faults["exchangeReward_v2"] = Fault.Lying;
        Assert.False(Consume());
        Assert.Equal(coins, Owned.Item1);
        Backend.Faults.Mend();
        Assert.True(Consume());
        Assert.Equal(coins + 50, Owned.Item1);
    }

    /// <summary>
    /// The names come in the order of the ids, with null for an unknown one. The bot's name is null
    /// at the second request, although the service told it just before, so the failure isn't hidden
    /// by an earlier answer.
    /// </summary>
    [Fact]
    public void Players_are_known_by_their_names()
    {
        UserNickNameManager.Clear(); // else listeners that an earlier test has registered would be called first
        TeamDBController.Register();
        Stage.Until(UserNickNameManager.SetNameAsync("Yuiko"));
        string somebody = Backend.Bots.All[0].Id;
        Assert.Equal(["Yuiko", null, Backend.Bots.All[0].Name],
            Stage.Until(TeamDBController.GetUsers([KaironHelper.UserId!, "nobody", somebody])));
        Backend.Faults["app_v5"] = Fault.Lying;
        Assert.Equal([null], Stage.Until(TeamDBController.GetUsers([somebody])));
        UserNickNameManager.Clear();
    }
}
