using Zephra.Tools;

namespace Zephra.Game.Tests;

/// <summary>
/// Plays a player's days with all events: some levels a day, most contests won, and every popup closed. Each visit must bring everything
/// that was won before.
/// </summary>
sealed class NewsSoak(int seed, int days)
{
    /// <summary>The beginning of a season of the pass and of the race. Christmas and New Year follow.</summary>
    static readonly DateTime begin = new(2026, 12, 7, 12, 0, 0, DateTimeKind.Utc);

    const int Despair = 3000, LooksAtTable = 10, MaxTaps = 20;

    /// <summary>The time without a new popup after which no more are expected, in seconds of game time.</summary>
    const double Quiet = 1;

    /// <summary>The popups before and after a level. These were opened by the player.</summary>
    static readonly string[] ways =
        [nameof(ReadyPopup), nameof(ResultPopup), nameof(ClearRewardPopup), nameof(ExtremeResultPopup), nameof(GoldenCupResultPopup)];

    /// <summary>The popups that give a reward, or show one.</summary>
    static readonly string[] prizes =
    [
        nameof(Daily7RewardPopup), nameof(WelcomebackPopup), nameof(EventRewardPopup), nameof(ExtremeRewardPopup),
        nameof(StarQuestPopup), nameof(StarQuestRewardPopup), nameof(PiggyBankResultPopup),
        nameof(LeagueRewardPopup), nameof(TolvarRaceRewardPopup), nameof(PremiumPassLastRewardPopup), nameof(PremiumPassPopup),
        nameof(PremiumPassRewardPopup),
    ];

    readonly Random random = new(seed);
    readonly List<string> cards = [], faults = [];
    SoakPlayer player = null!;

    /// <summary>
    /// Whether a race was still going on when the player came. The lobby has then shown it already, and shows its end at the next visit.
    /// </summary>
    bool wasRacing;

    Stage Stage => player.Stage;

    /// <summary>The number of times that each popup with a reward has come, by the popup's name.</summary>
    public Dictionary<string, int> Got { get; } = [];

    /// <summary>Returns a line for each fault.</summary>
    public IReadOnlyList<string> Run()
    {
        using var player = this.player = new SoakPlayer { Level = random.Next(4) == 0 ? 121 : random.Next(15, 121), SignsIn = false };
        for (int day = 0; day < days; day += random.Next(10) == 0 ? random.Next(2, 9) : 1)
        {
            player.SitDown(1, begin.AddDays(day).AddHours(random.Next(-3, 8)));
            See();
            wasRacing = TolvarRaceHelper.Data is { State: LeaderBoardState.Progressing };
            LookForPrizes(day);
            for (int level = random.Next(1, 3); level > 0; level--)
            {
                PlayLevel();
                LookForPrizes(day);
            }
            TakePart();
            player.Leave();
            cards.Clear();
        }
        return faults;
    }

    void Blame(int day, string fault) => faults.Add($"seed {seed}, day {day}: {fault} {string.Join(", ", cards)}");

    // ---- What the player sees ----

    /// <summary>
    /// Closes all popups except those after a level. If the player wants to play, the popup before a level stays open, too.
    /// </summary>
    void See(bool isPlaying = false)
    {
        int steps = 0, looks = 0;
        for (double calm = 0; calm < Quiet; calm += 0.1)
        {
            // Waits for the services in real time: on a busy computer, an answer could take longer than all frames of this loop.
            SpinWait.SpinUntil(() => !WebRequestHelper.IsBusy, TimeSpan.FromMinutes(1));
            Stage.Seconds(0.1);
            if (++steps > Despair) throw new TimeoutException($"seed {seed}: there's no way out of {PopupManager.CurrentPopup?.GetName()}");
            if (PopupManager.IsChanging || PageManager.IsChanging || ScreenMultiLock.IsLock || ScreenLock.IsLock) calm = 0;
            else if (PopupManager.CurrentPopup is Component popup
                && !(ways.Contains(popup.Owner.Name) && (isPlaying || popup is not ReadyPopup)))
            {
                calm = 0;
                string card = popup.Owner.Name;
                if (cards.LastOrDefault() != card)
                {
                    cards.Add(card);
                    looks = 0;
                }
                // The league's table has to be loaded before the player can read it.
                if ((popup is not LeaguePopup || ++looks > LooksAtTable) && !SoakPlayer.TellsHisPlace(popup)) Close(popup.Owner);
            }
        }
    }

    void Close(SceneObject popup)
    {
        if (popup.Name == nameof(PiggyBankResultPopup)) return; // closes by itself
        var ways = ((string[])["btnClaim", "btnUse", "btnOk"]).Select(popup.Find);
        if (ways.FirstOrDefault(button => button?.IsLive == true) is { } way) Stage.Tap(way);
        else Gallery.LeaveCard(Stage);
    }

    void Count()
    {
        foreach (string prize in cards.Where(prizes.Contains)) Got[prize] = Got.GetValueOrDefault(prize) + 1;
        cards.Clear();
    }

    void LookForPrizes(int day)
    {
        Stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true));
        (string From, bool IsDue)[] all =
        [
            ("the day", Daily7RewardManager.CanGetDailyReward()), ("the welcome", WelcomeBackManager.CanGetReward()),
            ("the race", TolvarRaceHelper.Data is { HasReward: true } && !wasRacing),
            ("the star league", StarLeagueInvitation.IsResultDue()), ("the golden cup", GoldenCupInvitation.IsResultDue()),
            ("the pass", PremiumPassManager.OwesPrizes), ("the holiday", EventManager.WaitingRewards.Any()),
            ("the adventure", CustomAdventureManager.LeftChests.Any()),
        ];
        foreach (var (from, _) in all.Where(prize => prize.IsDue)) Blame(day, $"a prize from {from} waits after");
    }

    // ---- What the player does ----

    void PlayLevel()
    {
        for (int taps = 0; PageManager.CurrentPage is not PlayPage; taps++)
        {
            if (taps > MaxTaps) throw new TimeoutException($"seed {seed}: no level begins from {PopupManager.CurrentPopup?.GetName()}");
            Stage.Tap("btnPlay");
            See(isPlaying: true);
        }
        Count();
        ((PlayPage)PageManager.CurrentPage!).OnGameResult(isClear: true, random.Next(2, 4));
        See();
        if (PopupManager.CurrentPopup != null) Stage.Press(Key.Escape);
        Stage.Until(() => PageManager.CurrentPage is MainPage && !PageManager.IsChanging);
        See();
    }

    void TakePart()
    {
        if (StarLeagueManager.CanShow)
        {
            Stage.Until(FirebaseRanking.CheckRanking());
            StarLeagueManager.Update();
            StarLeagueManager.CollectStars(random.Next(2) * 1000);
        }
        if (TolvarRaceHelper.Data is { IsJoinAble: true, State: LeaderBoardState.NotJoined }) Stage.Until(TolvarRaceHelper.JoinAsync());
        for (int levels = random.Next(2) * (TolvarRaceHelper.Data?.Goal ?? 0); levels > 0; levels--)
            Stage.Until(TolvarRaceHelper.SubmitAsync());
        if (CustomAdventureManager.IsShow())
        {
            CustomAdventureManager.EnterEvent();
            for (int i = random.Next(4); i > 0 && !CustomAdventureManager.IsClearStage; i--) CustomAdventureManager.SetResult(true);
        }
        if (EventManager.IsActivated())
        {
            var left = EventManager.Running!.Levels.levelRecords.Where(level => !level.record.isClear);
            foreach (var level in left.Take(random.Next(4)).ToArray())
            {
                level.record.isClear = true;
                level.SaveContext();
            }
        }
        if (GoldenCupManager.CanPlay) GoldenCupManager.LevelClear();
    }
}
