using QarthModule.Core;
using QarthModule.Lumio;
using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Simulates a player's days. Each day, the player comes, takes what there is to take, plays the current events, and leaves. The computer
/// is one of several, whose clocks may be wrong.
/// </summary>
sealed class SoakPlayer : IDisposable
{
    /// <summary>The game time without a new popup after which no more are expected.</summary>
    const double QuietSeconds = 2;

    const int MaxSteps = 5000, MaxLooks = 100, VisitsToRest = 3, VisitsToSignOut = 5;

    static readonly LevelData level = new() { index = 60, type = LevelType.HARD };

    readonly HashSet<int> known = [];

    Stage stage = null!;
    int visits;

    /// <summary>The level at which the player begins on a new computer, from 1. By default, all levels have been cleared.</summary>
    public int Level { get; init; } = Root.Data.pack.levelRecords.Count + 1;

    /// <summary>Whether the player signs in, so as to play on several computers.</summary>
    public bool SignsIn { get; init; } = true;

    public Stage Stage => stage;

    public PlayersComputers Computers { get; } = new();

    /// <summary>The counts of all items that the player owns.</summary>
    public static Dictionary<string, int> Wealth =>
        CoffreyInstance.catalogue.inventoryItems.ToDictionary(item => item.id, item => Wallet.GetItemCount(item.id));

    static SeasonInfo? Season => PremiumPassManager.CurrentSeasonInfo;

    static bool HasClearedHoliday => EventManager.GetCurrEventLevelIndex(EventManager.GetEventType()) > 0;

    /// <summary>The player's progress in daily rewards, events and offers, as lines of text.</summary>
    public static string State => $"""
        daily {Daily7RewardManager.CanGetDailyReward()} welcome {WelcomeBackManager.CanGetReward()}
        mission {MissionPopup.GetStage()}
        medals {MedalRushManager.MedalRushCount}
        weekend {CustomAdventureManager.StageIndex} {CustomAdventureManager.ClearCount}
        holiday {EventManager.GetEventType()} {EventManager.GetLastEventYear()} {HasClearedHoliday}
        pass {Season?.SeasonNumber} {Season?.GetCount(SeasonCountType.CURRENT)} {PremiumPassManager.HasSeasonChanged}
        league {StarLeagueManager.IsEnterRanking} {StarLeagueManager.GetLastRankingRank()} {StarLeagueManager.IsFinished}
        cup {GoldenCupManager.GetCurrentRoundIndex()} {GoldenCupManager.IsFinished}
        offers {StarterKitManager.CanShow()} {EventManager.CanShowEventOffer()} {PurchaseManager.GetBuyCount()}
        """;

    /// <summary>Simulates a visit. If the clock is wrong, the player only takes what's offered, and doesn't play.</summary>
    public void Visit(int computer, DateTime now, int plan = 0, bool isClockWrong = false, bool isOffline = false)
    {
        SitDown(computer, now, isOffline);
        SeeNews();
        if (!isClockWrong) Play(new Random(plan));
        SeeNews();
        Leave();
    }

    public void Leave()
    {
        App.Pause(true);
        stage.Until(MirraneHelper.SendLast());
        App.Pause(false);
        stage.Until(() => !WebRequestHelper.IsBusy);
    }

    public void SitDown(int computer, DateTime now, bool isOffline = false)
    {
        bool isNew = Start(computer, now, isOffline);
        stage.Until(() => PageManager.CurrentPage != null && !PageManager.IsChanging, 120);
        stage.Until(KaironHelper.WaitReady());
        if (SignsIn && !isOffline)
        {
            if (KaironHelper.IsSocialLoggedIn && visits % VisitsToSignOut == 0) KaironHelper.SocialLogout();
            if (!KaironHelper.IsSocialLoggedIn) SignIn(isNew);
        }
        stage.Until(() => LoadingHandler.IsInitSyncComplete, 120);
    }

    /// <summary>Starts the program. Returns whether the player is at this computer for the first time.</summary>
    public bool Start(int computer, DateTime now, bool isOffline = false)
    {
        // The services limit the number of requests. This player makes a month's requests in a minute, and a restart resets the limits.
        if (++visits % VisitsToRest == 0) Computers.RestartServices();
        Computers.SitDownAt(computer);
        Computers.Services.Clock.Set(now);
        Computers.Connect(isOffline);
        stage = new();
        Clock.MoveWall(now - Clock.UtcNow);
        ServerTime.Instance.Set(now);
        Root.Reload();
        bool isNew = known.Add(computer);
        if (isNew) BeginPlayer();
        Startup.Start();
        return isNew;
    }

    /// <summary>Sets up an experienced player.</summary>
    void BeginPlayer()
    {
        Platform.IsTOSAgreed = true;
        Director.IsFirstRun = false;
        MissionPopup.IsExplained = TeamManager.HasShownTutorial = PremiumPassManager.DidShowTutorial = true;
        Presents.FindLevel(Level)!();
    }

    /// <summary>
    /// Signs in: with both social networks if the player is new at this computer, otherwise with one of them. Of two saves, the player
    /// chooses that of the services at a new computer, and otherwise the one that was played last.
    /// </summary>
    void SignIn(bool isNew)
    {
        SetChoice(isNew);
        SeeNews();
        LoginBridge.TYPE[] networks = visits % 2 == 0 ? [LoginBridge.TYPE.GOOGLE, LoginBridge.TYPE.FACEBOOK]
            : [LoginBridge.TYPE.FACEBOOK, LoginBridge.TYPE.GOOGLE];
        foreach (var network in networks.Take(isNew ? 2 : 1))
        {
            if (KaironHelper.IsSocialLoggedIn) KaironHelper.SocialLogout();
            stage.Until(KaironHelper.SocialLogin(network), 120);
        }
        stage.Until(MirraneHelper.Sync());
        SetChoice(isNew: false);
    }

    static void SetChoice(bool isNew) => MirraneHelper.SetDataConflictResolver(new DataConflictResolver((device, server) =>
        Task.FromResult(isNew || server.LastPlayed > device.LastPlayed
            ? ResolveDataConflictResult.SelectServer : ResolveDataConflictResult.SelectClient)));

    /// <summary>Claims all rewards that come up, and closes all popups.</summary>
    void SeeNews()
    {
        int looks = 0;
        for (double quiet = 0, steps = 0; quiet < QuietSeconds; quiet += 0.1, steps++)
        {
            stage.Seconds(0.1);
            if (steps > MaxSteps) throw new TimeoutException($"There's no way out of {PopupManager.CurrentPopup?.GetName()}");
            if (PopupManager.IsChanging || PageManager.IsChanging || ScreenMultiLock.IsLock || ScreenLock.IsLock) quiet = 0;
            else if (PopupManager.CurrentPopup is Component popup)
            {
                quiet = 0;
                if (popup.Owner.Find("btnClaim") is { IsLive: true } claim) stage.Tap(claim);
                else if (!TellsHisPlace(popup) || ++looks > MaxLooks) Gallery.LeaveCard(stage);
            }
        }
    }

    /// <summary>Whether the popup is going to show the player's place in a league, which has to be loaded first.</summary>
    public static bool TellsHisPlace(Component popup) =>
        popup is StarLeaguePopup && StarLeagueManager.IsFinished || popup is GoldenCupPopup && GoldenCupManager.IsFinished;

    /// <summary>Plays in the main lobby. The player may have started in an event's lobby, whose levels bring other badges.</summary>
    void Play(Random random)
    {
        if (PageManager.CurrentPage!.GetName() != nameof(MainPage))
        {
            PageManager.Change(nameof(MainPage));
            stage.Until(() => !PageManager.IsChanging);
            SeeNews();
        }
        for (int i = random.Next(1, 4); i > 0; i--)
        {
            PremiumPassManager.ProcessAfterGameClear(level.index, level);
            MedalRushManager.IncreaseMedalCount();
        }
        PremiumPassManager.GetReward([.. PremiumPassManager.CurrentSeasonInfo!.ClaimableRewards]);
        MissionPopup.ChooseIfDue();
        MissionPopup.Complete();
        MissionPopup.Claim(Period.Day());
        if (StarLeagueManager.CanShow)
        {
            stage.Until(FirebaseRanking.CheckRanking());
            StarLeagueManager.Update();
            StarLeagueManager.CollectStars(1000);
        }
        if (CustomAdventureManager.IsShow())
        {
            CustomAdventureManager.EnterEvent();
            for (int i = 0; i < 3 && !CustomAdventureManager.IsClearStage; i++) CustomAdventureManager.SetResult(true);
            if (random.Next(2) == 0) CustomAdventureManager.OpenChest();
        }
        if (EventManager.IsActivated())
        {
            var next = EventManager.Running!.Levels.levelRecords.First(level => !level.record.isClear);
            next.record.isClear = true;
            next.SaveContext();
        }
        if (StarterKitManager.CanShow())
            PurchaseManager.Buy("newstarterkit", "iap", ends: StarterKitManager.isBought);
        if (EventManager.CanShowEventOffer())
            PurchaseManager.Buy(EventManager.EventOffer.id, $"{EventManager.GetCoffreyWhere()}", ends: EventManager.IsOfferBought);
        if (GoldenCupManager.CanPlay) GoldenCupManager.LevelClear();
    }

    public void Dispose()
    {
        Stage.TravelTo(null);
        Computers.Dispose();
    }
}
