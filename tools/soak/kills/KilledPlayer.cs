using System.Globalization;
using System.Net.Http.Json;
using QarthModule.Core;
using QarthModule.Lumio;
using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Runs in the process that is killed: the whole game with its services and an automatic player. It prints its progress line by line.
/// </summary>
sealed class KilledPlayer
{
    /// <summary>The beginning of the line that lists everything that the player owns. It's printed after each start.</summary>
    public const string Owns = "owns ";

    /// <summary>The beginning of the line that has the time and the items that the player is about to take.</summary>
    public const string Takes = "takes ";

    /// <summary>The factor by which this player is faster than a person.</summary>
    const double Haste = 2;

    readonly Backend services;

    KilledPlayer(string folder, DateTime now)
    {
        Preferences.Open(Folders.Data = folder);
        services = Task.Run(() => Backend.Start(Path.Combine(folder, "services"), port: 0)).Result;
        services.Clock.Set(now);
        Server.Home = Task.FromResult<Uri?>(services.Address);
        Stage.IsOthersTurn = () => WebRequestHelper.IsBusy;
        Stage = new();
        Clock.MoveWall(now - Clock.UtcNow);
        ServerTime.Instance.Set(now);
        if (!Platform.IsTOSAgreed) BeginPlayer();
        MeetSeason();
        Startup.Start();
        Stage.Until(() => PageManager.CurrentPage != null && !PageManager.IsChanging);
        Rest(() => LoadingHandler.IsInitSyncComplete);
        Stage.Until(KaironHelper.WaitReady());
        Stage.Until(GoldenCupManager.SyncWithServer());
        Stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync());
        Stage.Until(TeamDBController.UpdateMyInfoAsync());
        Rest();
        if (DataConflictResolver.HasShownDataConflictPopupInInitLogin)
            throw new InvalidOperationException("The player had to choose between two saves, and has only one");
        // On the lobby's first tab, the next day's rewards would open by themselves, before the test offers them.
        Stage.Until(World.Find<TabMainPageHome>()!.ParentTabSwiper.GoToTab(CustomTabType.Mode, playAnim: false));
    }

    static QarthPlatform.Trovan.TeamDBController TeamDBController => QarthPlatform.Trovan.TeamDBController.Instance;

    public Stage Stage { get; }

    /// <summary>Sets up a player who has seen everything, so that no popup opens by itself except for the tested ones.</summary>
    static void BeginPlayer()
    {
        Platform.IsTOSAgreed = true;
        Director.IsFirstRun = false;
        Daily7RewardManager.IsResting = MissionPopup.IsExplained = TeamManager.HasShownTutorial = true;
        UserNickNameManager.keptName.Value = "Mika";
        Presents.FindLevel(Root.Data.pack.levelRecords.Count + 1)!();
        Wallet.Gain("coin", 10_000);
        Wallet.Gain("adsfree", 1);
        Wallet.Save();
    }

    /// <summary>
    /// Takes what the last kill has left open, prints what the player owns, and begins to take the next thing. Then the game runs until
    /// it's killed.
    /// </summary>
    public static void Live(string[] arguments)
    {
        var (last, next) = (arguments[2], arguments[3]);
        var now = DateTime.Parse(arguments[1], CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);
        var player = new KilledPlayer(arguments[0], now);
        if (last != "") player.Finish(Claim.Find(last));
        Say(Owns, Wallet.ToJson());
        if (next == "") return;
        Daily7RewardManager.IsResting = true;
        var claim = Claim.Find(next);
        var goods = claim.Offer(player);
        claim.Begin(player);
        player.Stage.Seconds(2);
        Preferences.Flush();
        Say(Takes, $"{ServerTimeManager.UtcNow:O} {Json.Compact.Write(goods.Select(item => new object[] { item.Id, item.Count }))}");
        claim.Take(player);
        while (true)
        {
            player.Stage.Frames();
            Thread.Sleep(TimeSpan.FromSeconds(1 / 60.0 / Haste));
        }
    }

    static void Say(string what, string text)
    {
        Console.Out.WriteLine(what + text);
        Console.Out.Flush();
    }

    void Finish(Claim claim)
    {
        for (int tries = 0; claim.IsOpen(); tries++)
        {
            if (tries == 5) throw new TimeoutException($"The {claim.Name} stays open at {PopupManager.CurrentPopup?.GetName()}");
            claim.Begin(this);
            Stage.Seconds(2);
            claim.Take(this);
            Rest();
        }
    }

    static bool IsBusy =>
        PopupManager.IsChanging || PageManager.IsChanging || ScreenMultiLock.IsLock || ScreenLock.IsLock || WebRequestHelper.IsBusy;

    /// <summary>Closes each popup, and takes the gifts in it, until the lobby is in view and no request is under way.</summary>
    public void Rest(Func<bool>? isReady = null)
    {
        const int enough = 20, maxSteps = 2000;
        for (int quiet = 0, steps = 0; quiet < enough || PopupManager.CurrentPopup != null || isReady?.Invoke() == false; quiet++, steps++)
        {
            Stage.Seconds(0.1);
            if (steps > maxSteps) throw new TimeoutException($"{PopupManager.CurrentPopup?.GetName()} doesn't end");
            if (IsBusy) quiet = 0;
            if (quiet < enough || PopupManager.CurrentPopup == null) continue;
            quiet = 0;
            if (PopupManager.CurrentPopup is ReceiveItemsPopup) Stage.Tap("btnReceive");
            else Gallery.LeaveCard(Stage);
        }
    }

    /// <summary>
    /// Marks the season pass as known, and drops rewards that are left from earlier seasons: their popups would open by themselves.
    /// </summary>
    static void MeetSeason()
    {
        foreach (var season in PremiumPassManager.OwingSeasons.ToArray()) season.Reset();
        PremiumPassManager.DidShowStartPopup = PremiumPassManager.DidShowTutorial = true;
    }

    public void Pass(TimeSpan time)
    {
        Travel.By(time);
        MeetSeason();
        Rest();
    }

    /// <summary>Sends a developers' request to the services, such as one that gives the player a gift.</summary>
    public void Post(string path, object request)
    {
        using var client = new HttpClient { BaseAddress = services.Address };
        client.PostAsJsonAsync(path, request).Result.EnsureSuccessStatusCode();
    }
}
