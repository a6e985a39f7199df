namespace Zephra;

/// <summary>
/// The season pass: clearing a level for the first time brings badges, and badges open steps. Each step has a free reward and one for
/// players who have bought the pass. The pass opens at a certain level, and a new season begins every two weeks.
/// </summary>
public sealed partial class PremiumPassManager : SeasonPassManagerModel<PremiumPassManager>
{
    public const string BundleId = "premiumpassbundle";

    static readonly Kept<bool> isExplained = new("Show_PremiumPass_Tutorial");
    static readonly Kept<bool> isAnnounced = new("Show_PremiumPass_AlarmPopup") { Of = NumberOfSeason },
        isEndTold = new("Show_PremiumPass_End") { Of = NumberOfSeason },
        isPurchaseShown = new("Show_PremiumPass_Purchase_Anim") { Of = NumberOfSeason };

    static int NumberOfSeason() => Math.Max(0, CurrentSeasonNumber);

    // ---- Seasons ----

    protected override bool IsOpen => Opening.SeasonPass.IsReached;

    /// <summary>Whether a season has ended and the player still has to be given rewards or told of the end.</summary>
    protected override bool HasChanged => OwesPrizes || IsEndToTell;

    /// <summary>Forgets the season, and that the player has seen its announcement and the tutorial.</summary>
    protected override void Forget(SeasonInfo season)
    {
        base.Forget(season);
        PremiumPassLogger.Reset(season);
        DidShowTutorial = DidShowStartPopup = false;
    }

    /// <summary>The seasons that are over and in which the player has earned rewards that are still unclaimed.</summary>
    internal static IEnumerable<SeasonInfo> OwingSeasons => !IsUnlocked || !KnowsTime ? []
        : Ended.Where(season => season.ClaimableRewards.Any());

    static IEnumerable<SeasonInfo> Ended => Seen.Where(season => season.EndTime < Now);

    internal static SeasonInfo? LastEndedSeason => Ended.LastOrDefault();

    /// <summary>
    /// Whether the player still has to be told that their last season is over. Once the next season has been announced to them, they aren't
    /// told any more.
    /// </summary>
    static bool IsEndToTell => IsUnlocked && KnowsTime && !DidShowStartPopup && LastEndedSeason is { } season
        && !isEndTold.In(season.SeasonNumber).Value;

    public static bool OwesPrizes => OwingSeasons.Any();

    public static bool IsCurrentSeasonOngoing => IsOngoing();

    /// <summary>Returns the time until the season's end; zero if no season is on.</summary>
    public static TimeSpan GetTimeRemaining() => IsCurrentSeasonOngoing ? CurrentSeasonInfo!.TimeInfo.GetTimeRemaining(Now) : TimeSpan.Zero;

    // ---- Badges ----

    /// <summary>Whether clearing the current level can bring badges.</summary>
    public static bool CanCollectGame => CanParticipate && GameMode.Current.IsContentMode;

    /// <summary>The number of badges that clearing the current level would bring: 0 for a main level that was cleared before.</summary>
    public static int WillGetCollectCountThisGame =>
        PlayedLevel.record.isClear && GameMode.Current.IsMain ? 0 : GetCountByLevel(PlayedLevel);

    static LevelData PlayedLevel => GameManager.Instance.currentLevelData!;

    public static int GetCountByLevel(LevelData level) => GameMode.Current.GetBadges(level.type);
    public static int GetCountByNormalLevelType(LevelType type) => GameMode.Of(GAME_MODE.NORMAL).GetBadges(type);

    /// <summary>Whether clearing the current level would open the next step.</summary>
    public static bool IsStepUpgradableIfClearThisGame =>
        CurrentLockStep is { } step && step.CurrentLocalCount + WillGetCollectCountThisGame >= step.Goal;

    /// <summary>Whether the player has reached a step since the last visit to the pass.</summary>
    public static bool HasUnseenStep => CanParticipate && IsStepUpgradable(SeasonCountType.CURRENT, SeasonCountType.PREVIOUS);

    /// <summary>Adds the badges for a first clear. The clear that opens the season pass brings none yet.</summary>
    public static void ProcessAfterGameClear(int playedLevelIndex, LevelData level)
    {
        var mode = GameMode.Current;
        if (!mode.IsContentMode || !CanParticipate || CurrentSeasonInfo is not { } season) return;
        int before = season.GetOpenSteps(SeasonCountType.CURRENT);
        season.Collect(mode.IsMain && !Opening.SeasonPass.IsOpenAfter(playedLevelIndex) ? 0 : GetCountByLevel(level));
        int now = season.GetOpenSteps(SeasonCountType.CURRENT);
        if (now > before)
        {
            PremiumPassLogger.UpdateLevelDataParamsWhenTierUnlock(season);
            for (int i = before; i < Math.Min(now, season.LastIndex); i++) PremiumPassLogger.SendStageUnlockLog(season, i);
        }
    }

    // ---- Rewards ----

    /// <summary>Shows the rewards of a step on one track. The player gets them on closing the popup.</summary>
    public static async Task GetReward(int stepNumber, RewardType type, SeasonInfo? season = null)
    {
        if (GetStepRewardInfo(stepNumber, type, season) is not { } reward || !reward.CanBeClaimed()) return;
        if (!await PremiumPassRewardPopup.Open(reward) || !GetReward(reward)) return;
        if (reward.ParentStepInfo.IsBonus) PremiumPassLogger.SendBonusClaimLog(reward.ParentStepInfo.ParentSeasonInfo);
        else PremiumPassLogger.SendStageClaimLog(reward.ParentStepInfo.ParentSeasonInfo, reward.ParentStepInfo.StepIndex, $"{type}");
    }

    /// <summary>
    /// Gives the player those of the rewards that can be claimed: some may have been claimed in the meantime. Returns whether the player
    /// got any.
    /// </summary>
    public static bool GetReward(params IEnumerable<SeasonStepRewardInfo> rewards)
    {
        int claimed = 0;
        Preferences.Together(() =>
        {
            foreach (var reward in rewards.Where(reward => reward.CanBeClaimed()))
            {
                reward.Claim();
                Goods.Grant([.. reward.RewardDatas], nameof(COFFREY_WHERE.event_premiumpass),
                    "premiumpass", reward.RewardType == RewardType.FREE ? CoffreyStatus.EARN : CoffreyStatus.EARN_IAP);
                claimed++;
            }
        });
        return claimed > 0;
    }

    // ---- For other screens ----

    /// <summary>Whether a season is on that the player hasn't been told of.</summary>
    public static bool CanShowAlarmPopup => CanParticipate && !DidShowStartPopup;

    public static bool DidShowStartPopup { get => isAnnounced.Value; set => isAnnounced.Value = value; }
    public static bool DidShowTutorial { get => isExplained.Value; set => isExplained.Value = value; }

    /// <summary>Whether the player has seen the animation that unlocks the premium rewards.</summary>
    public static bool DidShowPurchaseAnimation { get => isPurchaseShown.Value; set => isPurchaseShown.Value = value; }

    /// <summary>Returns the look of the player's season.</summary>
    public static PremiumPassTheme GetCurrentPremiumpassEvent() => PremiumPassTheme.Of(CurrentSeasonInfo);

    /// <summary>
    /// Whether the player has claimed the first premium reward of the season that is on: the golden piggy bank comes with it.
    /// </summary>
    public static bool HasGoldenPiggyBank => IsCurrentSeasonOngoing && CurrentSeasonInfo!.StepInfos[0].Premium.IsClaimed;

    public static bool CanShowStoreWidget => CanParticipate && !IsPremium();

    public static bool CanShowIcon => IsUnlocked && (IsCurrentSeasonOngoing && !IsAllClaimed() || HasSeasonChanged);

    /// <summary>Returns what the popups at the end of a level show of the season pass.</summary>
    public static PremiumPassClearWidgetState CanShowClearPopupWidget(bool isClear, int level, bool isAlreadyClear)
    {
        var mode = GameMode.Current;
        if (!isClear || !mode.IsContentMode || !CanParticipate || IsAllClaimed())
            return PremiumPassClearWidgetState.NoOpen;
        if (!mode.IsMain) return PremiumPassClearWidgetState.Unlock;
        return isAlreadyClear || !Opening.SeasonPass.IsOpenAfter(level) ? PremiumPassClearWidgetState.NoOpen
            : Opening.SeasonPass.IsOpenedBy(level) ? PremiumPassClearWidgetState.UnlockEvent
            : PremiumPassClearWidgetState.Unlock;
    }
}
