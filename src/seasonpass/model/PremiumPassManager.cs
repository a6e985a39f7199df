namespace Zephra;

/// <summary>
/// The season pass: first clears of levels bring badges, badges open steps, and each step has a free prize and one for those who have
/// bought the pass. It opens with a level, and begins anew every two weeks.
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

    /// <summary>A season has ended, and the player is still to be given or told something.</summary>
    protected override bool HasChanged => OwesPrizes || IsEndToTell;

    /// <summary>Nor has he been told of the pass.</summary>
    protected override void Forget(SeasonInfo season)
    {
        base.Forget(season);
        PremiumPassLogger.Reset(season);
        DidShowTutorial = DidShowStartPopup = false;
    }

    /// <summary>Seasons that are over, with prizes that he has earned and not claimed.</summary>
    internal static IEnumerable<SeasonInfo> OwingSeasons => !IsUnlocked || !KnowsTime ? []
        : Ended.Where(static season => season.ClaimableRewards.Any());

    static IEnumerable<SeasonInfo> Ended => Met.Where(static season => season.EndTime < Now);

    internal static SeasonInfo? LastEndedSeason => Ended.LastOrDefault();

    /// <summary>The player hasn't heard yet that his last season is over, nor that the next one has begun.</summary>
    static bool IsEndToTell => IsUnlocked && KnowsTime && !DidShowStartPopup && LastEndedSeason is { } season
        && !isEndTold.In(season.SeasonNumber).Value;

    public static bool OwesPrizes => OwingSeasons.Any();

    public static bool IsCurrentSeasonOngoing => IsOngoing();

    /// <summary>Until the season's end.</summary>
    public static TimeSpan GetTimeRemaining() =>
        IsCurrentSeasonOngoing ? CurrentSeasonInfo!.TimeInfo.GetTimeRemaining(Now) : TimeSpan.Zero;

    // ---- Badges ----

    /// <summary>The level that is played would bring some.</summary>
    public static bool CanCollectGame => CanParticipate && GameMode.Current.IsContentMode;

    /// <summary>What a clear of the level that is played would give: nothing where a main level is played again.</summary>
    public static int WillGetCollectCountThisGame =>
        PlayedLevel.record.isClear && GameMode.Current.IsMain ? 0 : GetCountByLevel(PlayedLevel);

    static LevelData PlayedLevel => GameManager.Instance.currentLevelData!;

    public static int GetCountByLevel(LevelData level) => GameMode.Current.GetBadges(level.type);
    public static int GetCountByNormalLevelType(LevelType type) => GameMode.Of(GAME_MODE.NORMAL).GetBadges(type);

    /// <summary>That clear would open the next step.</summary>
    public static bool IsStepUpgradableIfClearThisGame =>
        CurrentLockStep is { } step && step.CurrentLocalCount + WillGetCollectCountThisGame >= step.Goal;

    /// <summary>A step is open that the player hasn't seen opening.</summary>
    public static bool HasUnseenStep => CanParticipate && IsStepUpgradable(SeasonCountType.CURRENT, SeasonCountType.PREVIOUS);

    /// <summary>Collects what a first clear gives. The one that opens the pass gives nothing yet.</summary>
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

    // ---- Prizes ----

    /// <summary>Shows the prizes of a step, and then they are the player's.</summary>
    public static async Task GetReward(int stepNumber, RewardType type, SeasonInfo? season = null)
    {
        if (GetStepRewardInfo(stepNumber, type, season) is not { } reward || !reward.CanBeClaimed()) return;
        if (!await PremiumPassRewardPopup.Open(reward) || !GetReward(reward)) return;
        if (reward.ParentStepInfo.IsBonus) PremiumPassLogger.SendBonusClaimLog(reward.ParentStepInfo.ParentSeasonInfo);
        else PremiumPassLogger.SendStageClaimLog(reward.ParentStepInfo.ParentSeasonInfo, reward.ParentStepInfo.StepIndex, $"{type}");
    }

    /// <summary>What has been claimed meanwhile isn't given again. False where that is all of it.</summary>
    public static bool GetReward(params IEnumerable<SeasonStepRewardInfo> rewards)
    {
        int claimed = 0;
        Preferences.Together(() =>
        {
            foreach (var reward in rewards.Where(static reward => reward.CanBeClaimed()))
            {
                reward.Claim();
                Goods.Grant([.. reward.RewardDatas], nameof(COFFREY_WHERE.event_premiumpass),
                    "premiumpass", reward.RewardType == RewardType.FREE ? CoffreyStatus.EARN : CoffreyStatus.EARN_IAP);
                claimed++;
            }
        });
        return claimed > 0;
    }

    // ---- What others show ----

    /// <summary>The season is on, and the player doesn't know it.</summary>
    public static bool CanShowAlarmPopup => CanParticipate && !DidShowStartPopup;

    public static bool DidShowStartPopup { get => isAnnounced.Value; set => isAnnounced.Value = value; }
    public static bool DidShowTutorial { get => isExplained.Value; set => isExplained.Value = value; }

    /// <summary>The player has seen the locks of the premium prizes go.</summary>
    public static bool DidShowPurchaseAnimation { get => isPurchaseShown.Value; set => isPurchaseShown.Value = value; }

    /// <summary>The look of the player's season.</summary>
    public static PremiumPassTheme GetCurrentPremiumpassEvent() => PremiumPassTheme.Of(CurrentSeasonInfo);

    /// <summary>The player has fetched the season's first premium prize.</summary>
    public static bool HasGoldenPiggyBank => IsCurrentSeasonOngoing && CurrentSeasonInfo!.StepInfos[0].Premium.IsClaimed;

    public static bool CanShowStoreWidget => CanParticipate && !IsPremium();

    public static bool CanShowIcon => IsUnlocked && (IsCurrentSeasonOngoing && !IsAllClaimed() || HasSeasonChanged);

    /// <summary>What the popups after a level show of the pass.</summary>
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
