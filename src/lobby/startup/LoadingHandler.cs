using QarthModule.TeamRef;

namespace Zephra;

/// <summary>Loads everything that the game needs at its beginning, behind a loading bar. New players agree to the terms first.</summary>
public sealed class LoadingHandler : Component
{
    /// <summary>
    /// The shortest time in which the bar fills after the platform's start. Otherwise it couldn't be seen on a fast computer.
    /// </summary>
    const double MinSeconds = 0.6;

    /// <summary>How long to wait for the services' time, and for the answer whether there's a new version.</summary>
    const double MaxSeconds = 5;

    /// <summary>The share of the bar that fills while the platform starts.</summary>
    const float ShareOfPlatform = 0.3f;

    /// <summary>
    /// The share of the remaining bar that fills while the game is still loading. The last part fills when everything is loaded.
    /// </summary>
    const float ShareOfTime = 0.9f;

    static readonly string[] tips =
    [
        "Break as many bricks as you can, Earn combo scores.",
        "Need strong help?\nUse a Hammer to remove a line of bottom.",
        "Do not save booster! It slips away every round.",
        "Use a Power ball which breaks 3x3 bricks.",
        "Mistake?\nBack to before you mistook by tap a 'undo' button.",
        "Tap Fastforward button to increase balls' speed!",
    ];

    internal static readonly Kept<bool> areLevelsMigrated = new("levelmigration") { StaysHere = true };
    static readonly Kept<int> testDB = new("USE_TEST_DB") { StaysHere = true };

    static readonly PerRun<bool> isInitSyncComplete = new();

    readonly Bar progress;

    LoadingHandler(SceneObject screen)
    {
        progress = screen.Bar(90, 908, 460, 46);
        screen.Text(tips[Random.Shared.Next(tips.Length)], 14, 964, 612, 88, 23, Tone.Ink);
        screen.Add(this);
    }

    /// <summary>Requests to services that are made before the game begins.</summary>
    internal static List<Func<Task>> Services { get; } = [GoldenCupManager.InitAsync];

    /// <summary>
    /// Whether the sync after the log-in is over, successful or not. Before that, the sync may still replace the player's data.
    /// </summary>
    public static bool IsInitSyncComplete { get => isInitSyncComplete.Value; private set => isInitSyncComplete.Value = value; }

    /// <summary>The number of the database that is used: 0 for the players' database, 1 to 3 for those of developers.</summary>
    public static int UseTestDB
    {
        get => CheatManager.IsCheat ? testDB.Value : 0;
        set => testDB.Value = value;
    }

    /// <summary>The name of the database in requests. It's empty for the players' one.</summary>
    public static string TestDBName => UseTestDB switch
    {
        1 => "TEST_DB",
        2 => "TEST_DB2",
        3 => "TEST_DB3",
        _ => "",
    };

    /// <summary>Makes the game sync after each log-in. Called at every start.</summary>
    public static void SetKaironCallback() => KaironHelper.OnCompleteInit += OnCompleteInitKairon;

    static void OnCompleteInitKairon(LoginResult result, LoginBridge.TYPE type) => CheckLoginAndSync(result, type).Forget();

    public static SceneObject Build() => new LoadingHandler(SplashHandler.Picture("Loading")).Owner;

    protected override void OnFirstFrame() => LoadAsync().Forget();

    async Task LoadAsync()
    {
        await After.Frame(); // draw the picture first
        Guard.Try(ConnectionStepLogHelper.SendSessionStart);
        await After.FrameIfBusy();
        await KzConsentHelper.BeginAsync();
        Guard.Try(ConnectionStepLogHelper.SendAgree);
        Guard.Try(MigrateLevelData);
        await After.FrameIfBusy();
        await Platform.InitAsync(done => progress.Rate = done * ShareOfPlatform);
        await After.FrameIfBusy();
        var update = Guard.Try(OfferUpdate);
        TolvarRaceHelper.GetTolvarRaceDataAsync().Forget();
        await After.FrameIfBusy();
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
            bool isReady = main.Progress > 0 && services.IsCompleted && update.IsCompleted && (IsTimeSettled || seconds > MaxSeconds);
            rest = Math.Min((float)(seconds / MinSeconds), isReady ? 1 : ShareOfTime);
            progress.Rate = ShareOfPlatform + (1 - ShareOfPlatform) * rest;
        }
        Debugger.Verbose("---- Scene Load Complete");
        Guard.Try(ConnectionStepLogHelper.SendLoadComplete);
        await Director.BeginFeatures();
        main.AllowActivation = true;
    }

    /// <summary>
    /// Moves level records that early versions stored under other keys. Levels that were cleared since then keep their new record.
    /// </summary>
    static void MigrateLevelData()
    {
        if (areLevelsMigrated.Value) return;
        MoveRecords("pack", Root.Data.pack);
        MoveRecords("mothersday", Root.Data.mothersday);
        areLevelsMigrated.Value = true;

        static void MoveRecords(string oldName, PackData pack)
        {
            foreach (var level in pack.levelRecords)
            {
                string key = $"{oldName}.levels.{level.index}", old = Preferences.GetText(key), current = Preferences.GetText(level.key);
                Preferences.Delete(key);
                if (old != "" && (current == "" || current.Contains("\"isClear\":false"))) Preferences.SetText(level.key, old);
            }
        }
    }

    internal static Task SayIncomplete() =>
        LastWordPopup.OpenAndQuit("SORRY!", "img_error_server", "A part of the game is missing.\nPlease install it again.", "Quit Game");

    /// <summary>
    /// Offers a new version, and waits until the player has decided. Nobody can go on without a required version. Without a network,
    /// nothing is offered.
    /// </summary>
    static async Task OfferUpdate()
    {
        if (SystemNetwork.IsAvailable && await StoreUpdateChecker.IsNeedUpdateAsync(MaxSeconds)) await StoreUpdateChecker.Offer();
    }

    static Task AskServices() => Task.WhenAll(Services.Select(AsyncUtility.Try));

    /// <summary>
    /// Whether the game has the services' time, or has given up waiting for it. Events begin and end by that time, as the computer's clock
    /// may be wrong.
    /// </summary>
    static bool IsTimeSettled => ServerTime.Instance.State != ServerTimeState.Receiving || !GlobalNetworkChecker.IsReachable;

    /// <summary>Syncs the player's save. Called after each log-in. The first log-in may come long after the start.</summary>
    static async Task CheckLoginAndSync(LoginResult result, LoginBridge.TYPE type)
    {
        await After.Until(() => Platform.IsInitialized);
        if (result is not (LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin))
        {
            IsInitSyncComplete = true;
            return;
        }
        // The requests at the start were made before the log-in: they're repeated now.
        if (KaironHelper.RetryInitCount > 0 || LostAccount.IsToTell) AskServices().Forget();
        await DataSyncAsync(result, type);
    }

    /// <summary>
    /// Syncs the player's save, and then loads the data that depend on it. If there are two saves, this waits until the player has chosen.
    /// </summary>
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
            DataConflictResolver.HasShownDataConflictPopupInInitLogin = false;
        }
    }
}
