namespace Zephra;

/// <summary>Loads the race for the game's screens, and opens the race's popups.</summary>
public static class TolvarRaceHelper
{
    public const string ButtonSound = "tolvar_race_btn_click";
    public const string NoNetwork = "You need an internet connection\nto join the Space race";

    /// <summary>How long to wait for the services when it was the player who opened the race.</summary>
    const double TapTimeoutSeconds = 10;

    /// <summary>How long to wait for the services when the game opens the race by itself.</summary>
    const double LobbyTimeoutSeconds = 5;

    internal const string Unstable = "Server connection is unstable.\nPlease try again later.";

    /// <summary>This game's kind of race.</summary>
    public static readonly TolvarRaceUser User = new();

    /// <summary>The number of the season in which the player has last tried to join a race.</summary>
    static readonly Kept<int> joinedSeason = new("TolvarRaceSeason");

    /// <summary>The number of times that the player has tried to join in that season, for the log.</summary>
    static readonly Kept<int> joinCount = new("TolvarRaceJoinCount") { Of = () => joinedSeason.Value };

    static readonly Kept<RankingDocument?> lastSeason = new("TolvarRaceHelper_CachedRanking_zephra-race1");

    static readonly Kept<bool> hasAskedForName = new("TolvarRace_ShowNameInput");

    static readonly PerPlayer<TolvarRaceData?> known = new();

    /// <summary>Whether the lobby may still open the race by itself.</summary>
    static readonly PerRun<bool> isFirstJoinMainPage = new(() => true);

    /// <summary>Connects the race with the log-in and the player's name. Called at every start.</summary>
    public static void Register()
    {
        TolvarHelper.Initialize();
        UserNickNameManager.Add(UserNickNameManager.Service.Race, new(() => null, async _ =>
        {
            await SubmitWithoutIncreaseScoreAsync();
            return true;
        }, CanChangeName, IsRead: () => false)); // players in a race can't change their names
    }

    // ---- The player's race ----

    /// <summary>Raised whenever the player's race has been loaded.</summary>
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

    /// <summary>Returns this computer's record of the player's race, or null if they aren't in one.</summary>
    public static TolvarMyData? GetMyData() => TolvarHelper.GetMyData();

    /// <summary>
    /// Returns this computer's record of the player's race, after asking the service which race that is. Null if the player isn't in one.
    /// </summary>
    public static Task<TolvarMyData?> GetMyDataAsync() => TolvarHelper.GetMyDataAsync();

    public static async Task<RankingDocument?> GetRankingDocumentAsync()
    {
        int player = PlayerState.Version;
        var season = await TolvarHelper.GetTargetRanking();
        if (season != null && player == PlayerState.Version) CachedRankingDocument = season;
        return season;
    }

    public static Task<LeaderboardData?> GetLeaderboardDataAsync(bool forceUpdate) => TolvarHelper.GetLeaderboardData(forceUpdate);

    /// <summary>Returns the rewards for each place, as item ids with their counts.</summary>
    public static async Task<Dictionary<string, Dictionary<string, int>>?> GetRewardsInfoAsync() =>
        (await GetRankingDocumentAsync())?.rewardInfo;

    /// <summary>Loads the season and the player's race. Returns null if there's no answer, or if the player can't race yet.</summary>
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
        // If the race is over and no other can be joined, the lobby opens it once more, to show the end.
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

    /// <summary>Counts a level that the player has cleared. Returns the new standings.</summary>
    public static async Task<LeaderboardData?> SubmitAsync()
    {
        await TolvarHelper.Submit();
        return (await GetTolvarRaceDataAsync())?.LeaderboardData;
    }

    /// <summary>Sends the player's name, so that the others see it.</summary>
    public static Task SubmitWithoutIncreaseScoreAsync() => TolvarHelper.SubmitWithoutIncreaseScore();

    /// <summary>
    /// Asks for the rewards that the player has won in the race. Returns null if there's no answer. The player only gets them when the end
    /// of the race is confirmed.
    /// </summary>
    public static Task<ReceiveRewardResult?> ReceiveRewardAsync() => TolvarHelper.ReceiveReward();

    /// <summary>Confirms that the player has seen the end of the race. Returns false if the rewards come later.</summary>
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

    /// <summary>Whether the player can change their name. They can't while they're in a race.</summary>
    public static bool CanChangeName() => !TolvarHelper.IsRacing;

    /// <summary>Whether the player still has to be asked for a name. This is done only before the first race.</summary>
    public static bool CanShowNameInputPopup() => !hasAskedForName.Value;

    public static void SetShowNameInputPopup(bool isShown) => hasAskedForName.Value = isShown;

    // ---- The way through the screens ----

    static bool MayOpenByItself => isFirstJoinMainPage.Value && IsUnlocked && GlobalNetworkChecker.IsReachable;

    /// <summary>Whether the lobby has to show the player how the race has ended.</summary>
    public static bool IsResultDue() => MayOpenByItself && Data is { State: LeaderBoardState.Finished };

    /// <summary>Whether the lobby has to offer the player a race, or show the current one.</summary>
    public static bool IsStartDue() => MayOpenByItself && Data is { IsJoinAble: true } or { State: LeaderBoardState.Progressing };

    /// <summary>
    /// Opens the race from the lobby, without a tap. Called once per run, and again when a race has ended and no other can be joined.
    /// </summary>
    public static async Task ShowInLobby()
    {
        int player = PlayerState.Version;
        SkipInvitation();
        await EnterTolvarRaceAsync(LobbyTimeoutSeconds, isForced: true);
        // The popups have loaded the race again, which may allow the lobby to open it once more. The player would then see the same result
        // twice.
        if (player == PlayerState.Version) SkipInvitation();
    }

    /// <summary>Keeps the lobby from opening the race by itself, as the player has been invited already.</summary>
    public static void SkipInvitation() => isFirstJoinMainPage.Value = false;

    /// <summary>
    /// Loads the race and opens its popups. Completes when the player has closed them. If the services don't answer, a message says so only
    /// if it was the player who opened the race.
    /// </summary>
    public static async Task EnterTolvarRaceAsync(double timeout = TapTimeoutSeconds, bool isForced = false)
    {
        // The text about joining is only for players who aren't in a race yet.
        string noNetwork = TolvarHelper.IsRacing ? "Please check your internet connection" : NoNetwork;
        if (!GlobalNetworkChecker.IsReachable)
        {
            MessageBoxAnim.Show(noNetwork);
            return;
        }
        // A finished race doesn't change any more.
        var asked = GetTolvarRaceDataAsync(forceUpdate: Data is not { State: LeaderBoardState.Finished });
        TolvarRaceData? data;
        using (ScreenLock.Lock(true)) data = await InTime(asked, timeout);
        if (data != null)
        {
            await ShowAsync(data);
            return;
        }
        if (!asked.IsCompleted) SendTimeOutLog($"TimeOut {timeout * 1000}");
        if (!isForced) MessageBoxAnim.Show(GlobalNetworkChecker.IsReachable ? Unstable : noNetwork);
    }

    /// <summary>
    /// Opens the race's popups one after the other: the invitation, the track and, at the end of the race, the rewards. Then comes the next
    /// invitation.
    /// </summary>
    public static async Task ShowAsync(TolvarRaceData? data)
    {
        while (data != null)
        {
            if (data.State != LeaderBoardState.NotJoined)
            {
                if (await ShowTrack(data) is not { } ended) return;
                using (ScreenLock.Lock(true))
                {
                    var season = await InTime(GetRankingDocumentAsync(), LobbyTimeoutSeconds); // the next race may belong to another season
                    data = ended with { RankingDocument = season ?? ended.RankingDocument };
                }
            }
            data = await TolvarRaceEnterPopup.Open(data);
        }
    }

    /// <summary>
    /// Shows the track. If the race ends while the track is open, the player gets the reward. Returns null if the track is closed earlier.
    /// </summary>
    static async Task<TolvarRaceData?> ShowTrack(TolvarRaceData data)
    {
        if (await TolvarRaceProgressPopup.Open(data) is not { } ended) return null;
        if (ended.HasReward) return await TolvarRaceRewardPopup.Open(ended) ? ended : null;
        using (ScreenLock.Lock(true)) await InTime(ConfirmAsync(ended.LeaderboardData), LobbyTimeoutSeconds); // another race may follow
        return ended;
    }

    /// <summary>Returns the answer, or the default value if it takes longer than `timeout`, in seconds.</summary>
    internal static async Task<T?> InTime<T>(Task<T> answer, double timeout)
    {
        if (await answer.InTime(timeout)) return await answer;
        answer.Forget();
        return default;
    }

    // ---- What the player has seen of the last race ----

    public static void DeleteSavedScore() => RaceMemory.ForgetScores();
    public static void DeleteSavedRank() => RaceMemory.ForgetRanks();
    public static void DeleteSavedGoalInUser() => RaceMemory.GoalInUserCount = 0;
    public static void DeletePopupBannerShowFinish() => RaceMemory.DidShowFinish = false;

    // ---- Rewards and sounds ----

    /// <summary>Grants the reward. Returns false if it's empty.</summary>
    public static bool GainRewardItem(IReadOnlyDictionary<string, int> reward)
    {
        Goods.Grant([.. reward.Select(goods => (goods.Key, goods.Value))], nameof(COFFREY_WHERE.event_race));
        return reward.Count > 0;
    }

    /// <summary>Returns the sprite of a rewarded item, or null if the game doesn't know the item.</summary>
    public static string? GetRewardSprite(string id) =>
        id == "coin" ? "img_coin_shop_275" : CoffreyInstance.GetInventoryItemByID(id)?.picture;

    public static Phrase RankToString(int rank) => $"{rank}{CommonFunc.GetDaySuffix(rank)}";

    public static void PlayButtonSound() => KzSoundHelper.Play(ButtonSound);
    public static void PlaySpacesShipMoveSound() => KzSoundHelper.PlayOnce("spacerace_move");
    public static void PlayRewardSound() => KzSoundHelper.PlayOnce("spacerace_reward");
}
