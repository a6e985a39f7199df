namespace Zephra;

/// <summary>
/// The season pass: first clears of levels bring badges, badges open steps, and each step has a free prize and one for those who have
/// bought the pass. It opens with a level, and begins anew every two weeks.
/// </summary>
public static partial class PremiumPassManager
{
    public const string BundleId = "premiumpassbundle";

    /// <summary>The number of the level whose clear opens it.</summary>
    public const int OpenLevel = 37;

    const string SeasonKey = "SEASON_PASS_LAST_PLAYED_SEASON_NUMBER", AlarmKey = "Show_PremiumPass_AlarmPopup",
        TutorialKey = "Show_PremiumPass_Tutorial";

    static readonly PerPlayer<int> willGetCollectCount = new();

    // ---- Seasons ----

    public static bool IsUnlocked => Root.Data.gameData.record.currentLevelIndex >= OpenLevel;

    static readonly PerWorld<bool> useServerTime = new(static () => true), lockPreviousSeason = new(static () => true);

    /// <summary>Whether the services' time says which season it is, or else the computer's own clock.</summary>
    public static bool UseServerTime { get => useServerTime.Value; set => useServerTime.Value = value; }

    /// <summary>Whether the player keeps his season when the clock goes back to an earlier one.</summary>
    public static bool LockPreviousSeason { get => lockPreviousSeason.Value; set => lockPreviousSeason.Value = value; }

    static DateTime Now => UseServerTime ? ServerTimeManager.Now : Clock.Now;

    /// <summary>Null in a pause, and until the services have told the time.</summary>
    public static SeasonInfo? NowSeasonInfo =>
        !UseServerTime || ServerTime.Instance.IsValidServerTime ? SeasonInfoManager.GetSeasonInfo(Now) : null;

    /// <summary>
    /// The one that the player collects for. When it's over it stays his until he has been given what he has earned in it.
    /// </summary>
    public static SeasonInfo? CurrentSeasonInfo => IsUnlocked && OwnSeasonInfo is { } season ? season : NowSeasonInfo;

    /// <summary>Null also where the season hasn't begun: the clock was wrong when the player came to it.</summary>
    static SeasonInfo? OwnSeasonInfo =>
        SeasonInfoManager.GetSeasonInfo(Preferences.GetInt(SeasonKey)) is { } season
            && DateTimePrefs.IsCredible(season.StartTime) ? season : null;

    /// <summary>The player's first season is the one that is on.</summary>
    public static void Update()
    {
        if (IsUnlocked && OwnSeasonInfo == null && NowSeasonInfo is { } first) LoadSeasonInfo(first);
    }

    /// <summary>Null is the one that is on when it's next asked for.</summary>
    public static void LoadSeasonInfo(SeasonInfo? season) => PrefsHelper.SetInt(SeasonKey, season?.SeasonNumber ?? 0);

    /// <summary>A later one has begun than that of the player, or there's a pause after it.</summary>
    public static bool HasSeasonChanged => CurrentSeasonInfo is { } mine && (NowSeasonInfo is { SeasonNumber: var now }
        ? now > mine.SeasonNumber || now < mine.SeasonNumber && !LockPreviousSeason
        : (!UseServerTime || ServerTime.Instance.IsValidServerTime) && mine.EndTime < Now);

    public static bool IsCurrentSeasonOngoing => CurrentSeasonInfo?.IsOngoing(Now) == true;

    /// <summary>Until the season's end.</summary>
    public static TimeSpan GetTimeRemaining() =>
        IsCurrentSeasonOngoing ? CurrentSeasonInfo!.EndTime - Now : TimeSpan.Zero;

    public static bool CanParticipate => IsUnlocked && IsCurrentSeasonOngoing;

    /// <summary>The player has bought the pass of his season.</summary>
    public static bool IsPremium => CurrentSeasonInfo is { IsPremium: true };

    // ---- Badges ----

    /// <summary>The level that is played would bring some.</summary>
    public static bool CanCollectGame => CanParticipate && GameMode.Current.IsContentMode;

    /// <summary>What a clear of the level that is played would give.</summary>
    public static int WillGetCollectCountThisGame { get => willGetCollectCount.Value; set => willGetCollectCount.Value = value; }

    public static int GetCountByLevel(LevelData level) => GameMode.Current.GetBadges(level.type);

    /// <summary>That clear would open the next step.</summary>
    public static bool IsStepUpgradableIfClearThisGame =>
        LockStep is { } step && step.Season.GetCount(SeasonCountType.CURRENT) + WillGetCollectCountThisGame >= step.GoalSum;

    /// <summary>The step that the player works on; null where all are open.</summary>
    public static SeasonStepInfo? LockStep =>
        CurrentSeasonInfo is { } season ? season.StepInfos.ElementAtOrDefault(season.GetOpenSteps(SeasonCountType.CURRENT)) : null;

    /// <summary>A step is open that the player hasn't seen opening.</summary>
    public static bool HasUnseenStep => CanParticipate && CurrentSeasonInfo is { } season
        && season.GetOpenSteps(SeasonCountType.CURRENT) > season.GetOpenSteps(SeasonCountType.PREVIOUS);

    /// <summary>Collects what a first clear gives. The one that opens the pass gives nothing yet.</summary>
    public static void ProcessAfterGameClear(int playedLevelIndex, LevelData level)
    {
        var mode = GameMode.Current;
        if (!mode.IsContentMode || !IsUnlocked || CurrentSeasonInfo is not { } season) return;
        Update();
        int before = season.GetOpenSteps(SeasonCountType.CURRENT);
        season.Collect(mode.IsMain && playedLevelIndex < OpenLevel ? 0 : GetCountByLevel(level));
        int now = season.GetOpenSteps(SeasonCountType.CURRENT);
        if (now > before)
        {
            PremiumPassLogger.UpdateLevelDataParamsWhenTierUnlock(season);
            for (int i = before; i < Math.Min(now, season.LastIndex); i++) PremiumPassLogger.SendStageUnlockLog(season, i);
        }
        Upload();
    }

    internal static void Upload() => MirraneHelper.UploadClientData("premiumpassdata");

    // ---- Prizes ----

    /// <summary>Shows the prizes of a step, and then they are the player's.</summary>
    public static async Task GetReward(SeasonStepRewardInfo reward)
    {
        if (!reward.CanBeClaimed || !await PremiumPassRewardPopup.Open(reward) || !Claim([reward])) return;
        PremiumPassLogger.SendClaimLog(reward);
    }

    /// <summary>What has been claimed meanwhile isn't given again. False where that is all of it.</summary>
    public static bool Claim(IEnumerable<SeasonStepRewardInfo> rewards)
    {
        int claimed = 0;
        Preferences.Together(() =>
        {
            foreach (var reward in rewards.Where(static reward => reward.CanBeClaimed))
            {
                reward.IsClaimed = true;
                Goods.Grant([.. reward.Rewards], nameof(COFFREY_WHERE.event_premiumpass),
                    "premiumpass", reward.RewardType == RewardType.FREE ? CoffreyStatus.EARN : CoffreyStatus.EARN_IAP);
                claimed++;
            }
        });
        if (claimed > 0) Upload();
        return claimed > 0;
    }

    // ---- What others show ----

    /// <summary>The season has begun, and the player doesn't know it.</summary>
    public static bool CanShowAlarmPopup => CanParticipate && !DidShowStartPopup;

    public static bool DidShowStartPopup
    {
        get => PrefsHelper.GetBool($"{AlarmKey}_{CurrentSeasonInfo?.SeasonNumber}");
        set => PrefsHelper.SetBool($"{AlarmKey}_{CurrentSeasonInfo?.SeasonNumber}", value);
    }

    public static bool DidShowTutorial
    {
        get => PrefsHelper.GetBool(TutorialKey);
        set => PrefsHelper.SetBool(TutorialKey, value);
    }

    /// <summary>The player has fetched the season's first premium prize.</summary>
    public static bool HasGoldenPiggyBank => IsCurrentSeasonOngoing && CurrentSeasonInfo!.StepInfos[0].Premium.IsClaimed;

    public static bool CanShowStoreWidget => CanParticipate && !IsPremium;

    public static bool CanShowIcon => IsUnlocked && (IsCurrentSeasonOngoing && !CurrentSeasonInfo!.IsAllClaimed || HasSeasonChanged);

    /// <summary>What the popups after a level show of the pass.</summary>
    public static PremiumPassClearWidgetState CanShowClearPopupWidget(bool isClear, int level, bool isAlreadyClear)
    {
        var mode = GameMode.Current;
        if (!isClear || !mode.IsContentMode || !CanParticipate || CurrentSeasonInfo!.IsAllClaimed)
            return PremiumPassClearWidgetState.NoOpen;
        if (!mode.IsMain) return PremiumPassClearWidgetState.Unlock;
        return isAlreadyClear || level < OpenLevel ? PremiumPassClearWidgetState.NoOpen
            : level == OpenLevel ? PremiumPassClearWidgetState.UnlockEvent
            : PremiumPassClearWidgetState.Unlock;
    }
}
