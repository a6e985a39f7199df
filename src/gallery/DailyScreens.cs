/*
 * Builds gallery entries for missions, the seven daily rewards, balls and a few single pop-ups.
 * The helpers write progress into the static game data, open a pop-up without awaiting its task,
 * and then let the stage run for a while. Progress must be written before the pop-up opens.
 * AtChristmas wraps a finished entry, so the same screen can also be shown at another time of
 * year.
 */
namespace Zephra;

/// <summary>Gallery screens of daily rewards, missions and balls.</summary>
static class DailyScreens
{
    public static readonly GalleryScreen[] All =
    [
        Mission("missions", count: 96),
        Mission("missions-claim", count: 400),
        Mission("missions-done", count: 400, stage => stage.Tap("btnClaim")),
        GalleryScreen.Popup("missions-first", MissionTutorialPopup.Open),
        Daily("sevendays", claimed: 3),
        Daily("sevendays-last", claimed: 6),
        AtChristmas(Mission("missions-christmas", count: 400)),
        AtChristmas(Daily("sevendays-christmas", claimed: 3)),
        GalleryScreen.Popup("welcomeback", WelcomebackPopup.Open),
        GalleryScreen.Popup("survey", SurveyPopup.Open),
        new("survey-thanks", stage =>
        {
            Gallery.Popup(stage, SurveyPopup.Open);
            stage.Tap("btnGet");
            stage.Seconds(1);
        }),
        Balls("balls"),
        Balls("balls-all", stage =>
        {
            foreach (var ball in Root.Data.starQuest.quests) ball.record.isGet = true;
        }),
        Ball("ballinfo", "Donut"),
        Ball("ballinfo-owned", "Beach ball"),
        Ball("ballinfo-stars", "Watermelon"),
        new("ballinfo-trial", stage =>
        {
            // The task is dropped with Forget, and the stage's clock moves the pop-up on.
            BallInfoPopup.OpenTrial().Forget();
            stage.Seconds(1);
        }),
        new("ballinfo-tried", stage =>
        {
            // The ball is tried before the pop-up opens, so this screen differs from
            // "ballinfo-trial" only in that state.
            BallSkins.Try(Root.Data.starQuest.FindBallByName("Smile ball")!);
            BallInfoPopup.OpenTrial().Forget();
            stage.Seconds(1);
        }),
        GalleryScreen.Popup("ballreward", () => StarQuestRewardPopup.Open(Root.Data.starQuest.FindBallByName("Paper ball")!)),
        GalleryScreen.Popup("ballreward-first", StarQuestTutorialPopup.Open),
    ];

    /// <summary>
    /// Copies the entry with its name and replaces only the build step. The clock is set first, so
    /// everything in the inner build, such as the day of the last claim, is reckoned from that
    /// date.
    /// </summary>
    static GalleryScreen AtChristmas(GalleryScreen screen) => screen with
    {
        Build = stage =>
        {
            ServerTime.Instance.Set(EventScreens.Christmas);
            screen.Build(stage);
        },
    };

    static GalleryScreen Mission(string name, int count, Action<Stage>? then = null) => new(name, stage =>
    {
        MissionPopup.IsExplained = true;
        MissionPopup.place.Value = "0/0";
        PlayerState.Forget();
        Root.Data.gameData.record.currentLevelIndex = 50;
        MissionPopup.count.Value = count;
        MissionPopup.Open().Forget();
        stage.Seconds(1);
        // Without a further action the first view is the picture. Otherwise the action runs, three
        // seconds pass, and the pop-up is opened again to show the state that the action left,
        // such as a claimed mission.
        if (then == null) return;
        then(stage);
        stage.Seconds(3);
        MissionPopup.Open().Forget();
        stage.Seconds(1);
    });

    static GalleryScreen Daily(string name, int claimed) => new(name, stage =>
    {
        // The last claim is dated yesterday, so a new one is due today: after 3 claims it is the
        // fourth, and after 6 the seventh and last.
        Daily7RewardManager.days.Set(claimed, ServerTimeManager.Today.AddDays(-1));
        Daily7RewardPopup.Open().Forget();
        stage.Seconds(2);
    });

    /// <summary>Sets up a player with 64 stars and two balls.</summary>
    public static void GiveBalls()
    {
        // The first level gives 1 star and the other 21 give 3 each, which makes 1 + 63 = 64.
        for (int i = 0; i < 22; i++) Root.Data.pack.levelRecords[i].record.starCount = i == 0 ? 1 : 3;
        // The names must match existing balls, because an unknown one gives null and the access to
        // its record throws.
        foreach (string ball in (string[])["Beach ball", "Moon"]) Root.Data.starQuest.FindBallByName(ball)!.record.isGet = true;
        Root.Data.gameData.record.currentBallName = "obj_ball_moon";
        Wallet.LoadFromJson("""["coin", 1250]""");
    }

    static GalleryScreen Balls(string name, Action<Stage>? before = null) => new(name, stage =>
    {
        GiveBalls();
        // Runs after the two balls are given and before the pop-up opens, so it can add to the
        // player's balls and the pop-up shows the result.
        before?.Invoke(stage);
        StarQuestPopup.Open().Forget();
        stage.Seconds(1);
    });

    static GalleryScreen Ball(string name, string ball) => new(name, stage =>
    {
        GiveBalls();
        var balls = Root.Data.starQuest;
        BallInfoPopup.Open(balls.FindBallByName(ball)!, balls.quests).Forget();
        stage.Seconds(1);
    });
}
