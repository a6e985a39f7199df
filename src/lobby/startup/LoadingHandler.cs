using QarthModule.TeamRef;

namespace Zephra;

/// <summary>Makes everything ready that the game begins with, while a bar fills. New players first agree to the terms.</summary>
public sealed class LoadingHandler : Component
{
    /// <summary>However fast the machine is, the bar is seen to fill.</summary>
    const double LeastSeconds = 0.6;

    /// <summary>How long the services may take to tell the time, and whether there's a newer version.</summary>
    const double MostSeconds = 5;

    /// <summary>
    /// The platform's share of the bar; and of the rest, the share that fills with time. The end of the bar says that everything is there.
    /// </summary>
    const float ShareOfPlatform = 0.3f, ShareOfTime = 0.9f;

    static readonly string[] tips =
    [
        "Break as many bricks as you can, Earn combo scores.",
        "Need strong help?\nUse a Hammer to remove a line of bottom.",
        "Do not save booster! It slips away every round.",
        "Use a Power ball which breaks 3x3 bricks.",
        "Mistake?\nBack to before you mistook by tap a 'undo' button.",
        "Tap Fastforward button to increase balls’ speed!",
    ];

    internal static readonly Kept<bool> areLevelsMigrated = new("levelmigration") { StaysHere = true };
    static readonly Kept<int> testDB = new("USE_TEST_DB") { StaysHere = true };

    static readonly PerWorld<bool> isInitSyncComplete = new();

    readonly Bar progress;

    LoadingHandler(SceneObject screen)
    {
        progress = screen.Bar(90, 908, 460, 46);
        screen.Text(tips[Random.Shared.Next(tips.Length)], 14, 964, 612, 88, 23, Tone.Ink);
        screen.Add(this);
    }

    /// <summary>What parts of the game ask their servers for before it begins.</summary>
    internal static List<Func<Task>> Services { get; } = [GoldenCupManager.InitAsync];

    /// <summary>The player's records are the ones to go by: the first sync with the server is over, whatever came of it.</summary>
    public static bool IsInitSyncComplete { get => isInitSyncComplete.Value; private set => isInitSyncComplete.Value = value; }

    /// <summary>Developers may use one of three databases of their own; 0 is the players'.</summary>
    public static int UseTestDB
    {
        get => CheatManager.IsCheat ? testDB.Value : 0;
        set => testDB.Value = value;
    }

    /// <summary>What the services call that database.</summary>
    public static string TestDBName => UseTestDB switch
    {
        1 => "TEST_DB",
        2 => "TEST_DB2",
        3 => "TEST_DB3",
        _ => "",
    };

    /// <summary>Once, when the game starts.</summary>
    public static void SetKaironCallback() => KaironHelper.OnCompleteInit += OnCompleteInitKairon;

    static void OnCompleteInitKairon(LoginResult result, LoginBridge.TYPE type) => CheckLoginAndSync(result, type).Forget();

    public static SceneObject Build() => new LoadingHandler(SplashHandler.Picture("Loading")).Owner;

    protected override void OnFirstFrame() => LoadAsync().Forget();

    async Task LoadAsync()
    {
        await After.Frame(); // the picture comes first
        Guard.Try(ConnectionStepLogHelper.SendSessionStart);
        await After.Breath();
        await KzConsentHelper.BeginAsync();
        Guard.Try(ConnectionStepLogHelper.SendAgree);
        Guard.Try(MigrateLevelData);
        await After.Breath();
        await Platform.InitAsync(done => progress.Rate = done * ShareOfPlatform);
        await After.Breath();
        var update = Guard.Try(OfferUpdate);
        TolvarRaceHelper.GetTolvarRaceDataAsync().Forget();
        await After.Breath();
        var services = AskServices();
        double start = Clock.Game;
        var main = Scenes.LoadAsync("play");
        for (float rest = 0; rest < 1; await After.Frame())
        {
            if (main.HasFailed)
            {
                await SayIncomplete();
                return;
            }
            double seconds = Clock.Game - start;
            bool isReady = main.Progress > 0 && services.IsCompleted && update.IsCompleted && (IsTimeSettled || seconds > MostSeconds);
            rest = Math.Min((float)(seconds / LeastSeconds), isReady ? 1 : ShareOfTime);
            progress.Rate = ShareOfPlatform + (1 - ShareOfPlatform) * rest;
        }
        Debugger.Verbose("---- Scene Load Complete");
        Guard.Try(ConnectionStepLogHelper.SendLoadComplete);
        await Director.BeginFeatures();
        main.AllowActivation = true;
    }

    /// <summary>Early versions kept a level's record by its place in the data. What is cleared since then stays.</summary>
    static void MigrateLevelData()
    {
        if (areLevelsMigrated.Value) return;
        Take("pack", Root.Data.pack);
        Take("mothersday", Root.Data.mothersday);
        areLevelsMigrated.Value = true;

        static void Take(string place, PackData pack)
        {
            foreach (var level in pack.levelRecords)
            {
                string key = $"{place}.levels.{level.index}", old = Preferences.GetText(key), current = Preferences.GetText(level.key);
                Preferences.Delete(key);
                if (old != "" && (current == "" || current.Contains("\"isClear\":false"))) Preferences.SetText(level.key, old);
            }
        }
    }

    internal static Task SayIncomplete() =>
        LastWordPopup.OpenAndQuit("SORRY!", "img_error_server", "A part of the game is missing.\nPlease install it again.", "Quit Game");

    /// <summary>The player takes his time, and doesn't get by a version that he needs. Without a network nobody can tell of one.</summary>
    static async Task OfferUpdate()
    {
        if (SystemNetwork.IsAvailable && await StoreUpdateChecker.IsNeedUpdateAsync(MostSeconds)) await StoreUpdateChecker.Offer();
    }

    static Task AskServices() => Task.WhenAll(Services.Select(AsyncUtility.Try));

    /// <summary>
    /// Events come and go by the services' time, for the computer's clock may be wrong. Without a network nobody tells it.
    /// </summary>
    static bool IsTimeSettled => ServerTime.Instance.State != ServerTimeState.Receiving || !GlobalNetworkChecker.IsReachable;

    /// <summary>After each login, the first of which may come long after the start: now the services know the player.</summary>
    static async Task CheckLoginAndSync(LoginResult result, LoginBridge.TYPE type)
    {
        await After.Until(static () => Platform.IsInitialized);
        if (result is not (LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin))
        {
            IsInitSyncComplete = true;
            return;
        }
        if (KaironHelper.RetryInitCount > 0 || LostAccount.IsToTell) AskServices().Forget(); // the first time, nobody was logged in
        await DataSyncAsync(result, type);
    }

    /// <summary>It may take as long as the player thinks about which game he goes on with.</summary>
    static async Task DataSyncAsync(LoginResult login, LoginBridge.TYPE type)
    {
        IsInitSyncComplete = false;
        try
        {
            DataSyncLogger.CacheBeforeDataSyncForLog();
            var result = await MirraneHelper.SyncWithInitLoginResult(login, type);
            if (KaironHelper.IsSocialLoggedIn) DataSyncLogger.SendLog(result);
            if (result == SyncResult.Success && KaironHelper.IsSocialLoggedIn && DataConflictResolver.HasShownDataConflictPopupInInitLogin)
                DatasyncSignResultPopup.Open(isIn: true).Forget();
            if (PellorHelper.IsNeedMigration) LeaderboardDataHelper.UploadPlayerData();
            PellorHelper.UpdateAllCaches();
            await Task.WhenAll(AsyncUtility.Try(TeamDBController.Initialize), AsyncUtility.Try(CustomYulfenHelper.Load));
        }
        finally
        {
            IsInitSyncComplete = true;
        }
    }
}
