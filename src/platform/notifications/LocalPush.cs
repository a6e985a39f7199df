namespace Zephra;

/// <summary>
/// Reminds players to come back. All reminders are planned anew whenever the player leaves the game, and deleted when the player returns.
/// </summary>
public static class LocalPush
{
    const int RewardHour = 11, PassHour = 17, WelcomeHour = 19;

    /// <summary>The day on which the player is asked to come back, counted from today.</summary>
    const int ComeBackDays = 5;

    /// <summary>The hours after the start and before the end of the golden cup at which a reminder comes.</summary>
    const int HoursIntoCup = 18, HoursToCupEnd = 6;

    static readonly Kept<bool> isEnabled = new("LOCAL_PUSH_STATE", true) { StaysHere = true };

    /// <summary>
    /// The days on which reminders come, counted from today. Those of the season pass are counted back from the season's end.
    /// </summary>
    static readonly int[] rewardDays = [1, 3, 5, 7], welcomeDays = [7, 14, 21, 28], lastDaysOfPass = [1, 2, 3];

    static readonly string[] dailyTexts =
    [
        "Be a master in the brick world!☝☝",
        "ONLY 5% can clear your level within 1 SHOT!",
        "8% of the players can clear the level at once! Let's TRY!☝",
        "You left 6 levels to be in top 11% rank!",
        "I know you're the BEST SHOOTER! Come&Play!✨",
        "⚡⚡⚡Crush bricks to prove your power⚡⚡⚡",
        "Other users threaten your record!⚔",
    ];

    /// <summary>Whether the player has reminders switched on.</summary>
    public static bool IsEnabled { get => isEnabled.Value; set => isEnabled.Value = value; }

    /// <summary>Called at every start. The player is back, so all reminders are deleted.</summary>
    public static void Initialize()
    {
        App.Paused += OnApplicationPause;
        App.WhileMinimised += Alarm.ShowDue;
        Alarm.AllUnregister();
    }

    static void OnApplicationPause(bool paused)
    {
        if (paused) Register();
        else Unregister();
    }

    public static void Unregister() => Alarm.AllUnregister();

    public static void Register()
    {
        if (!IsEnabled || AccountRemover.IsAccountDeleted) return;
        Alarm.AllUnregister();
        RemindOfGame();
        RemindOfEvents();
        RemindOfPass();
    }

    static void Remind(string key, DateTime time, Phrase text) => Alarm.Register(key, PlatformContext.appDisplayName, $"{text}", time);

    static void RemindOfGame()
    {
        var today = Clock.Now.Date;
        string[] texts = [.. dailyTexts];
        Random.Shared.Shuffle(texts);
        foreach (var (days, text) in rewardDays.Zip(texts)) Remind($"DailyReward{days}", today.AddDays(days).AddHours(RewardHour), text);
        foreach (int days in welcomeDays)
            Remind($"Welcomeback{days}", today.AddDays(days).AddHours(WelcomeHour),
                days % 14 == 0 ? "✉ Only for you ✉ Open a secret gift!" : "⭐ Play and get your welcomeback gift! ⭐");
        Alarm.Register($"ComeBack {ComeBackDays}days", $"{new Phrase("Where did you?")}",
            $"{new Phrase("Come back before it's too late!")}", today.AddDays(ComeBackDays).AddHours(WelcomeHour));
    }

    static void RemindOfEvents()
    {
        foreach (var (type, date, message) in EventManager.GetLocalPushInfos()) Remind($"Event_{type}_{date:yyyy_M_d}", date, message);
        if (GoldenCupManager.CanParticipate)
            Remind("GoldenCupStart", GoldenCupManager.LeagueStartTime.AddHours(HoursIntoCup),
                "Golden cup is ongoing! Collect trophies and become the best player!");
        if (GoldenCupManager.IsParticipant)
            Remind("GoldenCupEnd", GoldenCupManager.LeagueEndTime.AddHours(-HoursToCupEnd),
                "Golden cup will be over soon! Hurry up to get more trophies and get amazing rewards!");
    }

    /// <summary>Reminds of the season pass every day, and once more on each of its last days. The texts count seasons from 0.</summary>
    static void RemindOfPass()
    {
        if (!PremiumPassManager.CanParticipate
            || PremiumPassManager.CurrentSeasonInfo is not { SeasonNumber: var number, EndTime: var end }) return;
        for (var time = ServerTimeManager.Today.AddHours(PassHour); time < end.Date; time = time.AddDays(1))
            Remind($"PremiumPass_Daily_{new DateTimeOffset(time).ToUnixTimeMilliseconds()}", time,
                new("Come and crush bricks to unlock season {0} free rewards!", number - 1));
        foreach (int days in lastDaysOfPass)
            Remind($"PremiumPass_End_Before_{days * 24}Hours", end.Date.AddDays(-days).AddHours(PassHour),
                new("{0} DAY LEFT! Don't forget join season {1} premium pass!", days, number - 1));
    }
}
