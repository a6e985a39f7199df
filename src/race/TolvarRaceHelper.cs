namespace Zephra;

/// <summary>The client of the race, and the way through its popups.</summary>
public static class TolvarRaceHelper
{
    /// <summary>This game's kind of race.</summary>
    public static readonly TolvarRaceUser User = new();

    public const string ButtonSound = "tolvar_race_btn_click";
    public const string NoNetwork = "You need an internet connection\nto join the Space race";

    /// <summary>How long a player who has tapped the race waits for the services, in seconds.</summary>
    const double TapTimeout = 10;

    /// <summary>How long a player waits for the services if the game opens the race by itself, in seconds.</summary>
    const double LobbyTimeout = 5;

    internal const string Unstable = "Server connection is unstable.\nPlease try again later.";

    /// <summary>The number of the season in which the player has last tried to join a race.</summary>
    static readonly Kept<int> joinedSeason = new("TolvarRaceSeason");

    /// <summary>How often the player has tried to join in that season, for the log.</summary>
    static readonly Kept<int> joinCount = new("TolvarRaceJoinCount") { Of = static () => joinedSeason.Value };

    static readonly Kept<RankingDocument?> lastSeason = new("TolvarRaceHelper_CachedRanking_zephra-race1");

    static readonly Kept<bool> hasAskedForName = new("TolvarRace_ShowNameInput");

    static readonly PerPlayer<TolvarRaceData?> known = new();

    /// <summary>Whether the lobby may still open the race by itself.</summary>
    static readonly PerPlayer<bool> isFirstJoinMainPage = new(static () => true);

    /// <summary>Called once at the start.</summary>
    public static void Register()
    {
        TolvarHelper.Initialize();
        UserNickNameManager.Add(UserNickNameManager.Keeper.Race, new(static () => null, static async _ =>
        {
            await SubmitWithoutIncreaseScoreAsync();
            return true;
        }, CanChangeName, IsRead: static () => false)); // a player in a race can't change his name
    }

    // ---- What is known ----

    /// <summary>Raised with every answer of the service about the player's race.</summary>
    public static event Action<TolvarRaceData>? OnTolvarRaceDataCalled;

    /// <summary>The last answer of the service about the player's race.</summary>
    public static TolvarRaceData? Data => known.Value;

    /// <summary>The last known season, which may be from an earlier run. Null if there never was one.</summary>
    public static RankingDocument? CachedRankingDocument { get => lastSeason.Value; private set => lastSeason.Value = value; }

    public static LeaderboardData? CachedLeaderboardData => Data?.LeaderboardData;

    /// <summary>The number of cleared levels that finishes the race.</summary>
    public static int MaxScore => CachedRankingDocument?.GetMaxScore() ?? RankingDocument.UsualGoal;

    public static bool IsUnlocked => Opening.Race.IsReached;

    public static int GetHighestClearedLevel() => Root.Data.gameData.record.currentLevelIndex;

    /// <summary>Null if the player isn't in a race.</summary>
    public static TolvarMyData? GetMyData() => TolvarHelper.GetMyData();

    /// <summary>Completes when the service has told which race the player is in, or hasn't answered.</summary>
    public static Task<TolvarMyData?> GetMyDataAsync() => TolvarHelper.GetMyDataAsync();

    public static async Task<RankingDocument?> GetRankingDocumentAsync()
    {
        int player = PlayerState.Version;
        var season = await TolvarHelper.GetTargetRanking();
        if (season != null && player == PlayerState.Version) CachedRankingDocument = season;
        return season;
    }

    public static Task<LeaderboardData?> GetLeaderboardDataAsync(bool forceUpdate) => TolvarHelper.GetLeaderboardData(forceUpdate);

    /// <summary>The rewards for each place: item ids with their counts.</summary>
    public static async Task<Dictionary<string, Dictionary<string, int>>?> GetRewardsInfoAsync() =>
        (await GetRankingDocumentAsync())?.rewardInfo;

    /// <summary>Null if there's no answer.</summary>
    public static async Task<TolvarRaceData?> GetTolvarRaceDataAsync(bool forceUpdate = false)
    {
        if (!IsUnlocked) return null;
        int player = PlayerState.Version;
        var asked = GetRankingDocumentAsync();
        var race = await GetLeaderboardDataAsync(forceUpdate);
        var season = await asked;
        if (race == null || player != PlayerState.Version) return null;
        season ??= CachedRankingDocument is { } last ? last with { isJoinable = false } : null;
        var data = known.Value = new(season, race);
        // The season has ended, so the lobby opens the race once more.
        if (data is { State: LeaderBoardState.Finished, IsJoinAble: false }) isFirstJoinMainPage.Value = true;
        OnTolvarRaceDataCalled.Call(data);
        return data;
    }

    // ---- What the player does ----

    public static async Task<JoinResultType> JoinAsync()
    {
        var result = await TolvarHelper.Join();
        joinedSeason.Value = Data?.RankingDocument?.seasonNumber ?? 0;
        joinCount.Value++;
        return result;
    }

    /// <summary>Called when the player has cleared another level.</summary>
    public static async Task<LeaderboardData?> SubmitAsync()
    {
        await TolvarHelper.Submit();
        return (await GetTolvarRaceDataAsync())?.LeaderboardData;
    }

    /// <summary>Sends the player's name, so that the others see it.</summary>
    public static Task SubmitWithoutIncreaseScoreAsync() => TolvarHelper.SubmitWithoutIncreaseScore();

    /// <summary>
    /// The rewards that the player has won in his race. Null if there's no answer. They're his when he has confirmed the end of the race.
    /// </summary>
    public static Task<ReceiveRewardResult?> ReceiveRewardAsync() => TolvarHelper.ReceiveReward();

    /// <summary>Called when the player has seen the end of his race. Returns false if he gets his rewards later.</summary>
    public static async Task<bool> ConfirmAsync(LeaderboardData race)
    {
        SendLog(race, "");
        bool isHeard = await TolvarHelper.Confirm(race.Reward);
        GetTolvarRaceDataAsync().Forget();
        return isHeard;
    }

    /// <summary>Forgets the player's race on this computer, so that it's loaded again. Waiting rewards stay.</summary>
    public static Task RemoveCache() => TolvarHelper.RemoveCache();

    public static void SendLog(LeaderboardData race, string customData) =>
        AnalyticsHelper.LogEvent("spacerace", joinedSeason.Value, joinCount.Value, race.GroupId, race.Mine?.Rank, customData);

    public static void SendTimeOutLog(string customData) => AnalyticsHelper.LogEvent("spacerace", customData);

    // ---- The player's name ----

    /// <summary>Whether the player can change his name: not while others are racing against him.</summary>
    public static bool CanChangeName() => !TolvarHelper.IsRacing;

    /// <summary>The player is asked for a name only before his first race.</summary>
    public static bool CanShowNameInputPopup() => !hasAskedForName.Value;

    public static void SetShowNameInputPopup(bool isShown) => hasAskedForName.Value = isShown;

    // ---- The way through the screens ----

    static bool MayOpenByItself => isFirstJoinMainPage.Value && IsUnlocked && GlobalNetworkChecker.IsReachable;

    /// <summary>Whether the player's race is over, with or without a reward.</summary>
    public static bool IsResultDue() => MayOpenByItself && Data is { State: LeaderBoardState.Finished };

    /// <summary>Whether the player can join a race, or is in one.</summary>
    public static bool IsStartDue() => MayOpenByItself && Data is { IsJoinAble: true } or { State: LeaderBoardState.Progressing };

    /// <summary>Called once per run, and again when a race has ended and no other can be joined.</summary>
    public static async Task ShowInLobby()
    {
        int player = PlayerState.Version;
        SkipInvitation();
        await EnterTolvarRaceAsync(LobbyTimeout, isForced: true);
        // On the way the race was loaded again. Its result isn't shown twice.
        if (player == PlayerState.Version) SkipInvitation();
    }

    /// <summary>Keeps the lobby from opening the race by itself, as the player has been invited already.</summary>
    public static void SkipInvitation() => isFirstJoinMainPage.Value = false;

    /// <summary>
    /// Loads the race and opens its popups. Completes when the player has closed them. If they can't be opened, he's only told why if he
    /// has asked for them.
    /// </summary>
    public static async Task EnterTolvarRaceAsync(double timeout = TapTimeout, bool isForced = false)
    {
        // A player who is in a race has nothing to join.
        string noNetwork = TolvarHelper.IsRacing ? "Please check your internet connection" : NoNetwork;
        if (!GlobalNetworkChecker.IsReachable)
        {
            MessageBoxAnim.Show(noNetwork);
            return;
        }
        var asked = GetTolvarRaceDataAsync(forceUpdate: true);
        TolvarRaceData? data;
        using (ScreenLock.Lock(true)) data = await InTime(asked, timeout);
        if (data != null)
        {
            await ShowAsync(data);
            return;
        }
        if (!asked.IsCompleted) SendTimeOutLog($"TimeOut {timeout * 1000}");
        if (!isForced) MessageBoxAnim.Show(asked.IsCompleted ? Unstable : noNetwork);
    }

    /// <summary>
    /// Opens the popups one after the other: from the invitation to the track, from the end of the race to the rewards, and to the next
    /// invitation.
    /// </summary>
    public static async Task ShowAsync(TolvarRaceData? data)
    {
        while (data != null)
        {
            if (data.State != LeaderBoardState.NotJoined)
            {
                if (await ShowTrack(data) is not { } ended) return;
                using (ScreenLock.Lock())
                {
                    var season = await InTime(GetRankingDocumentAsync(), LobbyTimeout); // the next race may belong to another season
                    data = ended with { RankingDocument = season ?? ended.RankingDocument };
                }
            }
            data = await TolvarRaceEnterPopup.Open(data);
        }
    }

    /// <summary>
    /// Shows the track. If the race ends meanwhile, the player gets his reward. Returns null if he closes the track before.
    /// </summary>
    static async Task<TolvarRaceData?> ShowTrack(TolvarRaceData data)
    {
        if (await TolvarRaceProgressPopup.Open(data) is not { } ended) return null;
        if (ended.HasReward) return await TolvarRaceRewardPopup.Open(ended) ? ended : null;
        using (ScreenLock.Lock()) await InTime(ConfirmAsync(ended.LeaderboardData), LobbyTimeout); // another race may follow
        return ended;
    }

    /// <summary>Returns the answer, or the default value if it takes longer than `timeout`, in seconds.</summary>
    internal static async Task<T?> InTime<T>(Task<T> answer, double timeout)
    {
        if (await answer.InTime(timeout)) return await answer;
        answer.Forget();
        return default;
    }

    // ---- What the player has seen of his last race ----

    public static void DeleteSavedScore() => RaceMemory.ForgetScores();
    public static void DeleteSavedRank() => RaceMemory.ForgetRanks();
    public static void DeleteSavedGoalInUser() => RaceMemory.GoalInUserCount = 0;
    public static void DeletePopupBannerShowFinish() => RaceMemory.DidShowFinish = false;

    // ---- Rewards and sounds ----

    /// <summary>Gives the player the reward of a race. Returns false if there's none.</summary>
    public static bool GainRewardItem(IReadOnlyDictionary<string, int> reward)
    {
        Goods.Grant([.. reward.Select(static goods => (goods.Key, goods.Value))], nameof(COFFREY_WHERE.event_race));
        return reward.Count > 0;
    }

    /// <summary>Null if the game doesn't know the item.</summary>
    public static string? GetRewardSprite(string id) =>
        id == "coin" ? "img_coin_shop_275" : CoffreyInstance.GetInventoryItemByID(id)?.picture;

    public static Phrase RankToString(int rank) => $"{rank}{CommonFunc.GetDaySuffix(rank)}";

    public static void PlayButtonSound() => KzSoundHelper.Play(ButtonSound);
    public static void PlaySpacesShipMoveSound() => KzSoundHelper.PlayOnce("spacerace_move");
    public static void PlayRewardSound() => KzSoundHelper.PlayOnce("spacerace_reward");
}
