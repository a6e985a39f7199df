using QarthModule.Core;
using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// The player of an <see cref="OpenGame"/>. Runs in that game's load context, and so gets and returns only simple values.
/// </summary>
public static class OpenGamePlayer
{
    const int MaxLooks = 3000, LevelSeconds = 30;

    static Stage stage = null!;
    static int questions;

    static bool IsBusy => PopupManager.IsChanging || PageManager.IsChanging || ScreenMultiLock.IsLock || ScreenLock.IsLock;

    static bool IsInLobby => PageManager.CurrentPage is MainPage;

    public static double[] Act(string deed, string how)
    {
        switch (deed)
        {
            case "start": Start(new(how.Split(' ', 2)[0]), how.Split(' ', 2)[1]); break;
            case "sign in": SignIn(); break;
            case "move": Move(); break;
            case "wait": Wait(double.Parse(how)); break;
            case "calm": BeCalm(4); break;
            case "open card": OpenCard(); break;
            case "open settings": BeCalm(1); LevelSettingPopup.Open().Forget(); stage.Seconds(1); break;
            case "begin level": BeginLevel(); break;
            case "win": while (!WinLevel()) BeginLevel(); break;
            case "end": App.Quit(isForced: true); break;
            case "get rubies": Goods.Grant("coin", int.Parse(how), "event_goldencup"); break;
            case "look": break;
            default: throw new ArgumentException(deed);
        }
        var game = MirraneHelper.ThisGame;
        return [game.Level, game.Coins, questions, Clock.SinceStart];
    }

    static void Start(Uri services, string folder)
    {
        Log.Level = LogLevel.Assert;
        Preferences.Open(Folders.Data = Directory.CreateDirectory(folder).FullName);
        Server.Home = Task.FromResult<Uri?>(services);
        var visit = Task.CompletedTask;
        App.Browse = page => visit = Task.Run(async () =>
        {
            using var browser = new HttpClient();
            await browser.PostAsync(page, new FormUrlEncodedContent([new("person", "marisol")]));
        });
        Stage.IsOthersTurn = () => WebRequestHelper.IsBusy || !visit.IsCompleted;
        stage = new();
        ServerTime.Instance.Set(Clock.UtcNow);
        Root.Reload();
        Platform.IsTOSAgreed = true;
        Director.IsFirstRun = false;
        UpdatePopup.seen.Value = int.MaxValue;
        MissionPopup.IsExplained = TeamManager.HasShownTutorial = PremiumPassManager.DidShowTutorial = true;
        Presents.FindLevel(12)!();
        Startup.Start();
        stage.Until(static () => PageManager.CurrentPage != null && LoadingHandler.IsInitSyncComplete, 120);
    }

    static void SignIn()
    {
        BeCalm(4);
        var signIn = SignInAndSync();
        while (!signIn.IsCompleted) BeCalm(0.5);
        signIn.GetAwaiter().GetResult();

        static async Task SignInAndSync()
        {
            await KaironHelper.SocialLogin(LoginBridge.TYPE.GOOGLE);
            await MirraneHelper.Sync();
        }
    }

    static void Move()
    {
        Pointer.Move(new(300 + (float)(Clock.SinceStart % 100), 300));
        stage.Frames(2);
    }

    /// <summary>Lets the game run while nobody is there. Long frames are faster.</summary>
    static void Wait(double seconds)
    {
        double usual = stage.FrameSeconds;
        stage.FrameSeconds = 0.1;
        stage.Seconds(seconds);
        stage.FrameSeconds = usual;
    }

    /// <summary>Answers the question which save goes on, and closes all other popups, until there has been none for some seconds.</summary>
    static void BeCalm(double seconds)
    {
        int looks = 0;
        for (double calm = 0; calm < seconds; calm += 0.1)
        {
            stage.Seconds(0.1);
            if (!IsBusy && PopupManager.CurrentPopup == null) continue;
            calm = 0;
            if (++looks > MaxLooks) throw new TimeoutException($"There's no way out of {PopupManager.CurrentPopup?.GetName()}");
            if (IsBusy) continue;
            if (PopupManager.CurrentPopup is DatasyncSelectDataPopup) ChooseGame();
            else Gallery.LeaveCard(stage);
        }
    }

    /// <summary>Keeps the save with the higher level. The first level on the card is this computer's.</summary>
    static void ChooseGame()
    {
        questions++;
        int[] levels = [.. World.All<Label>().Select(static label => label.Text).Where(static text => text.StartsWith("Lv."))
            .Select(static text => int.Parse(text[3..]))];
        stage.Tap(levels[0] > levels[1] ? "btnDevice" : "btnServer");
        stage.Seconds(1);
        stage.Tap("btnConfirm");
        stage.Seconds(0.5);
    }

    /// <summary>Opens the next level's card, unless the player is still in a level.</summary>
    static void OpenCard()
    {
        BeCalm(1);
        if (IsInLobby) stage.Tap("btnPlay");
        stage.Seconds(1);
    }

    static void BeginLevel()
    {
        for (int looks = 0; IsInLobby; looks++)
        {
            if (looks > MaxLooks) throw new TimeoutException("No level begins");
            stage.Seconds(0.1);
            if (IsBusy) continue;
            if (PopupManager.CurrentPopup is DatasyncSelectDataPopup) ChooseGame();
            else if (PopupManager.CurrentPopup is null or ReadyPopup) stage.Tap("btnPlay");
            else Gallery.LeaveCard(stage);
            stage.Seconds(1);
        }
    }

    /// <summary>
    /// Plays the level for half a minute, clears it, and returns to the lobby. Returns false if the player isn't in a level, or hasn't
    /// cleared it.
    /// </summary>
    static bool WinLevel()
    {
        for (int second = 0; second < LevelSeconds; second++)
        {
            Move();
            BeCalm(1);
            if (PageManager.CurrentPage is not PlayPage) return false;
        }
        var game = GameManager.Instance;
        stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        int level = Root.Data.gameData.LevelNumber;
        foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        game.CheckGameState(0);
        stage.Seconds(5);
        BeCalm(1);
        if (!IsInLobby) PageManager.Change(nameof(MainPage));
        stage.Until(static () => !PageManager.IsChanging);
        return Root.Data.gameData.LevelNumber > level;
    }
}
