/*
 * Sets up things that can be won, bought or paid for just once in a running game, so that a test
 * can kill the game while one is being taken. A test picks an entry by name, and its four
 * delegates work on the game's static managers, so the state lies there and not in the record.
 * Offer has to run first, since it loads or resets what the others read. The items that it returns
 * are what taking should change. Where a single call does the taking, Begin is empty and Take
 * makes that call.
 */
using Zephra.Engine;
using TeamDBController = QarthPlatform.Trovan.TeamDBController;

namespace Zephra.Tools;

/// <summary>
/// Something that the player can get once. If the game is killed while the player takes it, they must either have it or be able to take it
/// again. Offer makes it available, and returns the items in it. Begin leads the player to the last step, and Take is this step. IsOpen
/// tells whether it can still be taken.
/// </summary>
sealed record Claim(string Name, Func<KilledPlayer, (string Id, int Count)[]> Offer, Func<bool> IsOpen, Action<KilledPlayer> Begin,
    Action<KilledPlayer> Take)
{
    /// <summary>
    /// Coins put into the piggy bank. Offer, the expected items and IsOpen share this number, so
    /// the claim counts as open only while exactly 400 coins are in there.
    /// </summary>
    const int Saved = 400;

    static readonly TimeSpan day = TimeSpan.FromDays(1);

    /// <summary>
    /// The name has to match exactly, including case. An unknown one throws an
    /// InvalidOperationException rather than returning null.
    /// </summary>
    public static Claim Find(string name) => All.First(claim => claim.Name == name);

    public static readonly Claim[] All =
    [
        new("gift", player =>
        {
            player.Post("/gifts/send", new { KaironHelper.UserId, type = "inventory", itemId = "hammer", itemCount = 3 });
            // The items have to be loaded after the post, because IsOpen only asks the helper what
            // it holds. The returned pair repeats what was posted, so change both together.
            player.Stage.Until(CustomYulfenHelper.Load());
            return [("hammer", 3)];
        }, () => CustomYulfenHelper.HasItems, _ => CustomYulfenHelper.ShowDefaultReceiveItemsPopup().Forget(),
            Tap("btnReceive")),

        new("message", player =>
        {
            // The amount is posted as text, but expected as the number 5 below.
            player.Post("/controlcentre/send", new { desc = "Sorry!", item = "thunder", amount = "5" });
            player.Stage.Until(ControlCenter.GetControlCenterInfo());
            return [("thunder", 5)];
        }, () => ControlCenter.MessageList.Count > 0, _ => ControlCenter.ShowPushPopup().Forget(), Tap("btnOk")),

        new("daily reward", player =>
        {
            player.Pass(day);
            WelcomeBackManager.SeePlayer();
            Daily7RewardManager.IsResting = false;
            // Read only after the day has passed, so that the index fits the day on which the
            // reward is claimed.
            return [("coin", Daily7RewardManager.RewardCoins[Daily7RewardManager.Day])];
        }, Daily7RewardManager.CanGetDailyReward, _ => Daily7RewardPopup.Open().Forget(), Tap("btnClaim")),

        new("race", player =>
        {
            while (player.Stage.Until(TolvarHelper.GetTargetRanking()) is not { isJoinable: true }) player.Pass(day);
            // Joining needs a joinable race. The loop above passes whole days until there is one,
            // and also when the ranking is null.
            player.Stage.Until(TolvarRaceHelper.JoinAsync());
            for (int i = 0; i < 15; i++) player.Stage.Until(TolvarRaceHelper.SubmitAsync());
            // This is 26.4 hours. The data is fetched anew afterwards, and the expected reward
            // comes from that answer.
            player.Pass(day * 1.1);
            var race = player.Stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true));
            return [.. race!.LeaderboardData.Reward.Select(goods => (goods.Key, goods.Value))];
        }, () => TolvarRaceHelper.Data is { HasReward: true }, player =>
        {
            TolvarRaceRewardPopup.Open(TolvarRaceHelper.Data!).Forget();
            // Take leaves the card that is open, so the popup gets three seconds to appear first.
            player.Stage.Seconds(3);
        }, player => Gallery.LeaveCard(player.Stage)),

        new("league", player =>
        {
            while (ServerTimeManager.PacificNow.DayOfWeek is not (DayOfWeek.Monday or DayOfWeek.Wednesday)) player.Pass(day);
            // By now it's Monday or Wednesday in Pacific time. Starting on a Thursday, for
            // example, the loop passes four days.
            StarLeagueManager.Update();
            player.Stage.Until(FirebaseRanking.CheckRanking());
            StarLeagueManager.SetLastRankingRank(1);
            StarLeagueManager.CollectStars(1000);
            player.Rest();
            player.Pass(day * 2);
            return [StarLeagueManager.rewardList[0]];
        }, () => StarLeagueManager.IsFinished, _ => { }, _ => StarLeaguePopup.Open().Forget()),

        new("cup", player =>
        {
            if (GoldenCupManager.TableInfo != null) player.Stage.Until(GoldenCupManager.ForceReset());
            player.Stage.Until(QarthModule.ChampionsLeague.ChampionsLeagueManager.RequestGetChampionsLeague());
            // The key contains the season's id, so the league has to be requested before this
            // line.
            Preferences.SetInt($"clLevel__{QarthModule.ChampionsLeague.ChampionsLeagueManager.LeagueInfo!.seasonId}", 1000);
            GoldenCupManager.LevelClear();
            player.Rest();
            // Goes one hour beyond the end of the cup, as a day / 24 is an hour.
            player.Pass(GoldenCupManager.GetRemainTime() + day / 24);
            return [("coin", 300)];
        }, GoldenCupInvitation.IsResultDue, _ => { }, _ => GoldenCupInvitation.ShowResult().Forget()),

        new("pass", _ =>
        {
            var season = PremiumPassManager.CurrentSeasonInfo!;
            season.Reset();
            // Collects just enough to reach the first step that has a free reward.
            season.Collect(season.StepInfos.First(step => !step.Free.IsEmpty).GoalSum);
            return [.. season.ClaimableRewards.SelectMany(reward => reward.RewardDatas).Select(reward => (reward.itemId, reward.count))];
        }, () => PremiumPassManager.CurrentSeasonInfo!.ClaimableRewards.Any(), player =>
        {
            var reward = PremiumPassManager.CurrentSeasonInfo!.ClaimableRewards.First();
            PremiumPassManager.GetReward(reward.ParentStepInfo.StepNumber, reward.RewardType).Forget();
            player.Stage.Seconds(3);
        }, player => player.Stage.Press(Key.Escape)),

        new("chest", _ =>
        {
            CustomAdventureManager.Instance.CheckDate();
            CustomAdventureManager.EnterEvent();
            while (!CustomAdventureManager.IsClearStage) CustomAdventureManager.SetResult(true);
            // Expects the rewards of the first stage, once wins have been reported until the stage
            // counts as cleared.
            return [.. CustomAdventureManager.Stages[0].rewards.Select(reward => (reward.itemId, reward.count))];
        }, () => CustomAdventureManager.IsClearStage, _ => { }, _ => CustomAdventureManager.OpenChest()),

        new("piggy bank", _ =>
        {
            PiggyBankManager.SetCoin(Saved);
            return [("coin", Saved)];
        }, () => PiggyBankManager.GetCoin() == Saved, _ => PiggyBankPopup.Open().Forget(), Tap("btnBuy")),

        new("purchase", _ =>
        {
            // Makes the kit purchasable again, even if an earlier run has bought it.
            StarterKitManager.isBought.Value = false;
            return [.. CoffreyInstance.GetShopItemByID("newstarterkit")!.rewards.Select(reward => (reward.itemId, reward.count))];
        }, StarterKitManager.CanShow, _ => StarterKitPopup.Open().Forget(), Tap("btnBuy")),

        new("team", player =>
        {
            player.Stage.Until(TeamDBController.Instance.UpdateMyInfoAsync());
            // A player who is already in a team has to leave it, or IsOpen would be false from the
            // start.
            if (TeamDBController.Instance.HasTeam) player.Stage.Until(TeamDBController.Instance.LeaveTeamAsync());
            // Negative, because founding a team costs coins instead of giving them.
            return [("coin", -TeamManager.TeamCreatePrice)];
        }, () => !TeamDBController.Instance.HasTeam, _ => { }, _ =>
        {
            string name = $"Team {Random.Shared.Next(100_000)}";
            TeamDBController.Instance.CreateMyTeamAsync(name, "", 0, 0, isClosed: true).Forget();
        }),
    ];

    /// <summary>
    /// Only builds the action. The button is looked for when Take runs, not when the list is
    /// created.
    /// </summary>
    static Action<KilledPlayer> Tap(string button) => player => player.Stage.Tap(button);
}
