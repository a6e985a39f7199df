/*
 * Plays six kinds of player, with three seeds each, through 42 days of a faked clock and checks
 * the books at the end. Every visited day settles a season change first, if there is one, and then
 * plays some clears and claims some rewards; depending on the player, the program is also killed,
 * restarted with a wrong clock or moved to another device. Wallet and season records have to
 * survive all of this together, as the last step compares the items in the wallet with the prizes
 * of all rewards marked as claimed.
 */
namespace Zephra.Game.Tests;

/// <summary>
/// Players of all sorts go through three seasons. Whatever they do, they get each reward that they have earned exactly once, or it waits
/// for them.
/// </summary>
public sealed class ThreeSeasonsTests
{
    const int First = 120, Seasons = 3, Days = 14, MaxClears = 9, Seeds = 3;

    /// <summary>
    /// Runs before the constructor's body, so the world is already new when the constructor
    /// registers and loads.
    /// </summary>
    Stage stage = BeginAnew();
    readonly Dictionary<string, int> before;
    Random random = new(1);

    /// <summary>
    /// The counts are taken last, so the items that a new player starts with don't disturb the sum
    /// at the end.
    /// </summary>
    public ThreeSeasonsTests()
    {
        Startup.Register();
        Root.Reload();
        SetLevel(60);
        Wallet.Save();
        before = Items.ToDictionary(item => item, Wallet.GetItemCount);
    }

    static IEnumerable<string> Items => CoffreyInstance.catalogue.inventoryItems.Where(item => item.consumable).Select(item => item.id);

    static SeasonInfo Season(int number) => SeasonInfoManager.GetSeasonInfo(number)!;
    /// <summary>
    /// Evaluated anew at each use, so after a restart the seasons are asked for again and no old
    /// objects are counted.
    /// </summary>
    static IEnumerable<SeasonInfo> All => Enumerable.Range(First, Seasons).Select(Season);

    public enum Player { Ordinary, IdleForWeeks, BuysAtTheEnd, HasTwoDevices, IsOftenOffline, IsKilledOften }

    public static TheoryData<Player, int> Players =>
        [.. from player in Enum.GetValues<Player>() from seed in Enumerable.Range(1,
            Seeds) select new TheoryDataRow<Player, int>(player, seed)];

    /// <summary>
    /// Adds up what the rewards marked as claimed, free and premium, should have given of one item.
    /// A reward with two entries of the item, say 2 and 3, counts as 5.
    /// </summary>
    static int Claimed(string item) =>
        All.SelectMany(season => season.StepInfos).SelectMany(step => (SeasonStepRewardInfo[])[step.Free, step.Premium])
        .Where(reward => reward.IsClaimed).SelectMany(reward => reward.RewardDatas).Where(prize => prize.itemId == item)
        .Sum(prize => prize.count);

    void Play(Player player)
    {
        // Gives 0 to 8 clears, so a day may pass without any.
        for (int clears = random.Next(MaxClears); clears > 0; clears--)
        {
            var level = new LevelData { index = 60, type = (LevelType)random.Next(3) };
            PremiumPassManager.ProcessAfterGameClear(level.index, level);
            if (random.Next(3) > 0) continue;
            // Copied after the clear but before the claim, so restoring it undoes the claim only.
            var disk = Preferences.Copy();
            // Made into an array at once, so that the second tap asks for the very same rewards.
            // It may be empty, and that too must be refused.
            SeasonStepRewardInfo[] claimed = [.. PremiumPassManager.CurrentSeasonInfo!.ClaimableRewards.Take(random.Next(3))];
            PremiumPassManager.GetReward(claimed);
            Assert.False(PremiumPassManager.GetReward(claimed)); // a second tap
            if (player != Player.IsKilledOften || random.Next(2) == 0) continue;
            // The claim is lost as if the program had died before storing it. The final sum holds
            // only if the claimed marks and the items go back together.
            Preferences.Restore(disk);
            PlayerState.Forget();
        }
        if (player == Player.IsOftenOffline && random.Next(3) == 0) ComeBackWithAWrongClock();
    }

    /// <summary>Starts the program without services, on a computer whose clock is years ahead or behind.</summary>
    void ComeBackWithAWrongClock()
    {
        var now = ServerTimeManager.UtcNow;
        // On the 14th the clock is 900 days ahead, on the 15th 900 days behind: both far outside
        // the 42 days played. A wrong clock alone must not end a season.
        var wrong = TimeSpan.FromDays(now.Day % 2 == 0 ? 900 : -900);
        Clock.MoveWall(wrong);
        Restart();
        Assert.False(PremiumPassManager.HasSeasonChanged);
        Clock.MoveWall(-wrong);
        SetTime(now);
    }

    void Restart()
    {
        stage = new();
        Startup.Register();
    }

    /// <summary>Moves to another computer, with the records that the server has.</summary>
    static void MoveToOtherDevice()
    {
        // Pass and wallet are both turned into text before either is written, so what arrives
        // comes from the text alone. Forgetting the state in memory before the last check makes it
        // compare what was really stored.
        var converter = new UserPremiumPassDataConverter();
        string pass = converter.LoadFromClient().ToJsonStr(), wallet = Wallet.ToJson();
        Preferences.Together(() => converter.SaveToClient(converter.LoadFromJsonStr(pass)!));
        Wallet.LoadFromJson(wallet);
        Wallet.Save();
        PlayerState.Forget();
        Assert.True(converter.LoadFromClient().Equals(converter.LoadFromJsonStr(pass)!));
    }

    /// <summary>Visits the lobby. Some players end the game as soon as they see what they could still get.</summary>
    void Settle(Player player)
    {
        if (player == Player.IsKilledOften)
        {
            var now = ServerTimeManager.UtcNow;
            // Not awaited, since it can't finish until someone taps a popup. The restart comes
            // while the popup is open, and the season is then settled again below if it still
            // counts as changed.
            PremiumPassManager.ProcessEndAndLoadNewSeason().Forget();
            stage.Until(() => PopupManager.CurrentPopup is PremiumPassLastRewardPopup or PremiumPassAlarmPopup);
            Restart();
            SetTime(now);
            if (!PremiumPassManager.HasSeasonChanged) return;
        }
        var change = PremiumPassManager.ProcessEndAndLoadNewSeason();
        while (!change.IsCompleted)
        {
            // A tap is sent only once the popup stands still and nothing is locked; the frames
            // after it let it take effect before the next look.
            stage.Until(() => change.IsCompleted
                || PopupManager.CurrentPopup != null && !PopupManager.IsChanging && !ScreenMultiLock.IsLock);
            if (PopupManager.CurrentPopup is PremiumPassLastRewardPopup) stage.Tap("btnClaim");
            else if (PopupManager.CurrentPopup is PremiumPassAlarmPopup) stage.Tap("btnContinue");
            stage.Frames(5);
        }
        Assert.False(PremiumPassManager.HasSeasonChanged);
    }

    [Theory]
    [MemberData(nameof(Players))]
    public void Each_reward_is_given_once_or_waits(Player player, int seed)
    {
        random = new(seed);
        for (int day = 0; day < Seasons * Days; day++)
        {
            var today = Season(First).StartTime.AddDays(day).AddHours(12);
            SetTime(today);
            // Plays on days 0 to 5 and 25 to 30 only, so the change after the first season is met
            // many days late.
            if (player == Player.IdleForWeeks && day % 25 > 5) continue;
            if (PremiumPassManager.HasSeasonChanged) Settle(player);
            Play(player);
            // Days 13, 27 and 41 are the last of their seasons, and the purchase follows that
            // day's play, so premium rewards can only be claimed when the season is settled. Day
            // 20 lies in the middle of the second season.
            if (player == Player.BuysAtTheEnd && day % Days == Days - 1 || player == Player.Ordinary && day == 20)
                PremiumPassManager.CurrentSeasonInfo!.IsPremium = true;
            if (player == Player.HasTwoDevices && day % 5 == 4) MoveToOtherDevice();
        }
        // A day into the season after the third, so that the last one played is settled too.
        SetTime(Season(First + Seasons).StartTime.AddDays(1));
        if (PremiumPassManager.HasSeasonChanged) Settle(player);

        // Equality finds both faults: an item given twice makes the wallet too full, a lost one
        // leaves it short.
        foreach (string item in Items)
            Assert.Equal(before[item] + Claimed(item), Wallet.GetItemCount(item));
        Assert.All(All.Where(season => season.GetCount(SeasonCountType.CURRENT) > 0), season => Assert.Empty(season.ClaimableRewards));
    }
}
