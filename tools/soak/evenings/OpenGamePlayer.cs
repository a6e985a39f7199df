using System.Numerics;
using System.Text.Json;
using QarthModule.Core;
using QarthModule.Lumio;
using QarthPlatform.Trovan;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// The player of an <see cref="OpenGame"/>, who taps and waits as a real one does. Runs in that game's load context, and so gets and
/// returns only texts.
/// </summary>
public static class OpenGamePlayer
{
    /// <summary>The most times that the player looks at the screen, ten times a second, before he gives up.</summary>
    const int MaxLooks = 3000;

    /// <summary>The number of looks after which the game gets some real time, too: a silent connection is only given up then.</summary>
    const int ManyLooks = 300;

    /// <summary>Seconds for which the player waits for a button.</summary>
    const double Patience = 10;

    /// <summary>Seconds in which PLAY has to lead to a level, however many cards come before it.</summary>
    const int SecondsToBegin = 30;

    const int LevelSeconds = 30;

    /// <summary>The least real time for a second of the game, in milliseconds, while the game doesn't wait for the services.</summary>
    const int RealMilliseconds = 30;

    /// <summary>
    /// The buttons that lead from the lobby to everything that the player does. Some of them are only there on certain days, or only once.
    /// </summary>
    static readonly Dictionary<string, string[]> ways = new()
    {
        ["level"] = ["btnPlay"],
        ["weekend's level"] = [nameof(IconAdventureEvent), "btnPlay"],
        ["holiday's level"] = [nameof(IconEventLevel), "btnLevel"],
        ["cup's round"] = [nameof(IconGoldenCup), "btnPlay"],
        ["endless round"] = ["Mode", "btnPlay"],
        ["race"] = [nameof(IconTolvarRace), "btnStart"],
        ["star league"] = [nameof(IconStarLeague)],
        ["mission"] = [nameof(DailyMissionButton), "btnClaim"],
        ["season pass"] = [nameof(IconPremiumPass)],
        ["team"] = ["Team", "TeamListItem", "joinBtn"],
        ["starter kit"] = ["Shop", "newstarterkit"],
        ["bundle"] = ["Shop", "legendarybundle"],
        ["settings"] = ["btnSetting"],
        ["sign-out"] = ["btnSetting", "btnSignOut", "btnSignOut"],
        ["sign-in"] = ["btnSetting", "btnSave", "btnGoogle"],
    };

    static readonly List<Standing.Choice> choices = [];

    static Stage stage = null!;

    /// <summary>The person as whom the player signs in in his browser.</summary>
    static string person = "";

    /// <summary>What the player has in contests, about which only the services know.</summary>
    static Dictionary<string, int> contests = [];

    /// <summary>The level that the player remembers. He knows his save by it.</summary>
    static int level;

    /// <summary>Whether the services are so slow that the game's time mustn't wait for them.</summary>
    static bool isSlow;

    static bool IsBusy => PopupManager.IsChanging || PageManager.IsChanging || ScreenMultiLock.IsLock || ScreenLock.IsLock;

    static string Screen => PopupManager.CurrentPopup?.GetName() ?? PageManager.CurrentPage!.GetName();

    static Dictionary<string, int> Has
    {
        get
        {
            var game = MirraneHelper.ThisGame;
            return new(game.Counts.Select(static count => KeyValuePair.Create(count.Picture, count.Count)))
            {
                ["levels"] = game.Level,
                ["purchases"] = PurchaseManager.Bought.Length,
                ["weekend's levels"] = Math.Max(0, CustomAdventureManager.StageIndex) * 10 + CustomAdventureManager.ClearCount,
                ["holiday's levels"] = EventManager.GetCurrEventLevelIndex(EventManager.GetEventType()),
                ["volleys in the endless mode"] = ClassicMode.Instance.BestScore,
                ["levels in a row"] = MedalRushManager.MedalRushCount,
                ["blocks of the mission"] = MissionPopup.Count,
            };
        }
    }

    public static string Act(string deed, string how)
    {
        switch (deed)
        {
            case "start": Start(JsonSerializer.Deserialize<OpenGame.Beginning>(how)!); break;
            case "look": break;
            case "ask": AskAboutContests(); break;
            case "sit down": SitDown(int.Parse(how)); break;
            case "wait": Wait(double.Parse(how)); break;
            case "rest": Rest(double.Parse(how)); break;
            case "go": Go(how); break;
            case "begin": Begin(how); break;
            case "clear":
                Begin(how);
                Clear();
                break;
            case "sign in": SignIn(how); break;
            case "slow": isSlow = bool.Parse(how); break;
            case "end": App.Quit(isForced: true); break;
            default: throw new ArgumentException(deed);
        }
        level = Math.Max(level, MirraneHelper.ThisGame.Level);
        var standing = new Standing(new([.. Has, .. contests]), Clock.SinceStart, MirraneHelper.IsSyncInitialized, [.. choices]);
        choices.Clear();
        contests = [];
        return JsonSerializer.Serialize(standing);
    }

    static void Start(OpenGame.Beginning beginning)
    {
        Log.Level = LogLevel.Assert;
        Preferences.Open(Folders.Data = Directory.CreateDirectory(beginning.Folder).FullName);
        Server.Home = Task.FromResult<Uri?>(beginning.Services);
        var visit = Task.CompletedTask;
        App.Browse = page => visit = Task.Run(async () =>
        {
            using var browser = new HttpClient();
            await browser.PostAsync(page, new FormUrlEncodedContent([new("person", person)]));
        });
        Stage.IsOthersTurn = () => !isSlow && WebRequestHelper.IsBusy || !visit.IsCompleted;
        stage = new();
        Clock.MoveWall(beginning.Now - Clock.UtcNow);
        ServerTime.Instance.Set(beginning.Now);
        Root.Reload();
        Platform.IsTOSAgreed = true;
        Director.IsFirstRun = false;
        UserNickNameManager.keptName.Value = "Mika";
        MissionPopup.IsExplained = TeamManager.HasShownTutorial = PremiumPassManager.DidShowTutorial = true;
        Presents.FindLevel(beginning.Level)!();
        Startup.Start();
        stage.Until(static () => PageManager.CurrentPage != null && LoadingHandler.IsInitSyncComplete, 120);
    }

    /// <summary>Loads the player's team, race, league and cup.</summary>
    static void AskAboutContests()
    {
        var race = stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true));
        stage.Until(Task.WhenAll(TeamDBController.Instance.UpdateMyInfoAsync(), FirebaseRanking.CheckRanking(),
            GoldenCupManager.SyncWithServer()));
        contests = new()
        {
            ["teams"] = TeamDBController.Instance.HasTeam ? 1 : 0,
            ["levels in the race"] = race?.LeaderboardData.Mine?.Score ?? 0,
            ["stars in the league"] = (int)(FirebaseRanking.Mine?.score ?? 0),
            ["cup's rounds"] = GoldenCupManager.GetCurrentRoundIndex(),
        };
    }

    // ---- Looking and waiting ----

    /// <summary>The player comes back to this computer. He remembers the level that he has reached at the other one.</summary>
    static void SitDown(int reached)
    {
        level = reached;
        Move();
    }

    static void Move()
    {
        Pointer.Move(new(300 + (float)(Clock.SinceStart % 100), 300));
        stage.Frames(2);
    }

    /// <summary>Lets the game run while the player looks at it. Other threads get some time, too.</summary>
    static void Look(double seconds)
    {
        stage.Seconds(seconds);
        if (isSlow) Thread.Sleep((int)(seconds * RealMilliseconds));
    }

    /// <summary>Lets the game run while nobody is there. Long frames are faster.</summary>
    static void Wait(double seconds)
    {
        double usual = stage.FrameSeconds;
        stage.FrameSeconds = 0.1;
        stage.Seconds(seconds);
        stage.FrameSeconds = usual;
    }

    /// <summary>Answers whatever comes up, until nothing has come for some seconds.</summary>
    static void Rest(double seconds)
    {
        int looks = 0;
        for (double calm = 0; calm < seconds; calm += 0.1)
        {
            Look(0.1);
            if (!IsBusy && PopupManager.CurrentPopup == null && Next == null) continue;
            calm = 0;
            if (++looks > MaxLooks) throw new TimeoutException($"There's no way out of {Screen}");
            if (!IsBusy) Respond(looks);
            else if (looks > ManyLooks) Thread.Sleep(10);
        }
        Move();
    }

    /// <summary>The button that a page offers if it has something to give or to explain.</summary>
    static Button? Next => Find("btnClaim") ?? Find("btnOK");

    /// <summary>Answers a popup or an offer. Most are closed by Escape; at each tenth look, the player tries some button instead.</summary>
    static void Respond(int looks = 0)
    {
        if (PopupManager.CurrentPopup is DatasyncSelectDataPopup) ChooseGame();
        else if (PopupManager.CurrentPopup is DatasyncPopup && DatasyncPopup.ThisSignIn.CanBeCanceled) return; // he waits for the sign-in
        else if (Next is { } next) stage.Tap(next.Owner);
        else if (looks % 10 == 9 && World.All<Button>().LastOrDefault(CanTap) is { } way) stage.Tap(way.Owner);
        else Gallery.LeaveCard(stage);
    }

    /// <summary>
    /// Keeps the save whose level is nearest to the one that the player remembers. The first level on the card is this computer's.
    /// </summary>
    static void ChooseGame()
    {
        int[] levels = [.. World.All<Label>().Select(static label => label.Text).Where(static text => text.StartsWith("Lv."))
            .Select(static text => int.Parse(text[3..]))];
        bool isThisDevice = Math.Abs(levels[0] - level) < Math.Abs(levels[1] - level);
        choices.Add(new(isThisDevice, Has));
        stage.Tap(isThisDevice ? "btnDevice" : "btnServer");
        stage.Seconds(1);
        stage.Tap("btnConfirm");
        stage.Seconds(0.5);
    }

    // ---- Going somewhere ----

    /// <summary>Goes to the lobby, and from there on his way as far as there is one.</summary>
    static void Go(string what)
    {
        GoHome();
        foreach (string name in ways[what])
        {
            for (double waited = 0; IsBusy || Find(name) == null; waited += 0.1)
            {
                if (waited > Patience || PopupManager.CurrentPopup is DatasyncSelectDataPopup) return;
                Look(0.1);
            }
            stage.Tap(Find(name)!.Owner);
        }
    }

    static void GoHome()
    {
        Rest(1);
        for (int looks = 0; PageManager.CurrentPage is not MainPage; looks++)
        {
            if (looks > MaxLooks) throw new TimeoutException($"There's no way home from {Screen}");
            if (PageManager.CurrentPage is PlayPage) Clear();
            else stage.Press(Key.Escape);
            Rest(1);
        }
        if (Find("Home") is { } tab) stage.Tap(tab.Owner);
        Rest(1);
    }

    /// <summary>Returns the last button with this name that answers a tap.</summary>
    static Button? Find(string name) => World.All<Button>().LastOrDefault(button => button.Owner.Name == name && CanTap(button));

    static bool CanTap(Button button) =>
        button.Interactable && Pointer.ObjectAt(button.Owner.WorldCenter)?.IsPartOf(button.Owner) == true;

    /// <summary>Signs in as a person, who remembers his level: "yui 112". Whoever was signed in is signed out first.</summary>
    static void SignIn(string who)
    {
        string[] parts = who.Split(' ');
        if (KaironHelper.IsSocialLoggedIn) Go("sign-out");
        (person, level) = (parts[0], int.Parse(parts[1]));
        for (int tries = 0; !KaironHelper.IsSocialLoggedIn; tries++)
        {
            if (tries > 3) throw new TimeoutException("The player can't sign in");
            Go("sign-in");
            Rest(1);
        }
    }

    // ---- Levels ----

    /// <summary>Begins a level of this kind, or another one if there's none today. PLAY has to lead there.</summary>
    static void Begin(string what)
    {
        Go(what);
        for (int second = 0; PageManager.CurrentPage is not PlayPage; second++)
        {
            if (second > SecondsToBegin) throw new TimeoutException($"PLAY does nothing on {Screen}");
            if (IsBusy) { }
            else if (Next == null && (Find("btnPlay") ?? Find(ways[what][^1])) is { } play) stage.Tap(play.Owner);
            else if (Next != null || PopupManager.CurrentPopup != null) Respond();
            else GoHome();
            Look(1);
        }
    }

    /// <summary>Plays the level for half a minute, clears it, and leaves it. It has to count for something.</summary>
    static void Clear()
    {
        var game = GameManager.Instance;
        for (int second = 0; second < LevelSeconds || game.State != GameManager.STATE.CAN_INPUT; second++)
        {
            if (second > MaxLooks) throw new TimeoutException("The level doesn't go on");
            Rest(1);
            if (PageManager.CurrentPage is not PlayPage) return;
        }
        var (before, mode, asked) = (Has, GameMode.Current, choices.Count);
        if (mode.IsEndless) Lose(game);
        else foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        game.CheckGameState(0);
        stage.Seconds(5);
        Rest(1);
        bool hasCounted = Standing.Lost(Has, before).Any() || mode.IsEndless || mode.IsMain && Root.Data.HasClearedAll;
        if (!hasCounted && asked == choices.Count) throw new InvalidOperationException($"A cleared {mode.StagePath} counts for nothing");
    }

    /// <summary>Shoots once, and then lets a block reach the ground.</summary>
    static void Lose(GameManager game)
    {
        stage.Tap(new Vector2(0.5f, 1));
        stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        game.Blocks.Add(game.CreateBlock(game.Blocks.Count, 0, 0, 0, new(TileType.NORMAL, 1, 0, 0), false));
    }
}
