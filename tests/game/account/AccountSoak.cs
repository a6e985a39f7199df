using Zephra.Backends;
using Zephra.Tools;
using Choice = Zephra.ResolveDataConflictResult;
using Network = Zephra.LoginBridge.TYPE;

namespace Zephra.Game.Tests;

/// <summary>
/// Simulates a player with two computers and two social networks, who plays, buys, signs in and out, and is offline for a while. The game
/// is killed at any frame. Progress may change only by the player's own choice. In the end, the player must have everything that was
/// bought, exactly once.
/// </summary>
sealed class AccountSoak(int seed = 0, int steps = 0) : IDisposable
{
    const string Bundle = "gems50";
    const int CoinsOfBundle = 50, FirstCoins = 200;

    /// <summary>The most frames for which a sign-in runs before the game is killed or the player cancels.</summary>
    const int MaxFrames = 90;

    /// <summary>The parts of a save whose loss the player would notice.</summary>
    sealed record Standing(int Level, string Stars, string Balls, string Ball)
    {
        public static Standing Of(SavedGame game)
        {
            var progress = game.Records.GetValueOrDefault("gamedata") as UserGameData;
            var balls = game.Records.GetValueOrDefault("ballskindata") as UserBallSkinData;
            return new(game.Level, string.Concat(progress?.starCounts ?? []), string.Join(' ', balls?.ballSkinIndex ?? []),
                balls?.currentBallName ?? "");
        }
    }

    readonly Random random = new(seed);
    readonly PlayersComputers computers = new();
    readonly List<string> history = [], faults = [];
    readonly HashSet<string> bought = [];
    readonly Dictionary<int, Standing> last = [];

    /// <summary>The services' saves that the player has chosen in this step instead of the computer's own.</summary>
    readonly List<Standing> chosen = [];

    /// <summary>The player's answer when asked to choose between two saves, or null if it's random.</summary>
    Choice? answer;

    Stage stage = null!;
    int computer;
    bool isOffline;

    public void Dispose() => computers.Dispose();

    static Standing Now => Standing.Of(MirraneHelper.ThisGame);

    /// <summary>Returns a line for each fault.</summary>
    public IReadOnlyList<string> Run()
    {
        Begin();
        for (int i = 0; i < steps && faults.Count == 0; i++) Step();
        End();
        return faults;
    }

    /// <summary>
    /// Lets the player get a save and a purchase at each of two computers, and then sign in at the second one and choose between the two
    /// saves. The game is killed when the given number of frames has passed since the sign-in began. Returns whether the sign-in was over
    /// before the kill.
    /// </summary>
    public bool Sweep(bool takesServerGame, int frames, out IReadOnlyList<string> faults)
    {
        Begin();
        foreach (int next in (int[])[1, 2])
        {
            SitDownAt(next);
            Play();
            Buy();
            if (next == 1) GoToEnd(PlayersComputers.SignIn(Network.GOOGLE));
            GoToEnd(MirraneHelper.SendLast());
        }
        answer = takesServerGame ? Choice.SelectServer : Choice.SelectClient;
        chosen.Clear();
        var signingIn = PlayersComputers.SignIn(Network.GOOGLE);
        for (; frames > 0 && !signingIn.IsCompleted; frames--) stage.Frames();
        Kill();
        End();
        faults = this.faults;
        return signingIn.IsCompleted;
    }

    void Begin()
    {
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((device, server) => Task.FromResult(Choose(server))));
        SitDownAt(1);
    }

    Choice Choose(SavedGame server)
    {
        var choice = answer ?? (Choice)random.Next(3);
        history.Add($"asked: {choice}");
        if (choice == Choice.SelectServer) chosen.Add(Standing.Of(server));
        return choice;
    }

    void Step()
    {
        chosen.Clear();
        bool isKilled = random.Next(3) == 0;
        switch (random.Next(9))
        {
            case 0 or 1:
                Play();
                break;
            case 2:
                Buy();
                break;
            case 3:
                ChooseBall();
                break;
            case 4:
                history.Add((isOffline = !isOffline) ? "offline" : "online");
                Connect();
                break;
            case 5 when KaironHelper.IsSocialLoggedIn:
                history.Add("signs out");
                KaironHelper.SocialLogout();
                break;
            case 6 or 7 when !KaironHelper.IsSocialLoggedIn && !isOffline:
                SignIn(isKilled);
                break;
            default:
                SitDownAt(random.Next(1, 3));
                return;
        }
        if (isKilled) Kill();
        else GoToEnd(MirraneHelper.SendLast());
        Check();
    }

    void ChooseBall()
    {
        var ball = Root.Data.starQuest.quests[random.Next(2)];
        history.Add($"chooses {ball.spriteName}");
        if (!BallSkins.Owns(ball)) BallSkins.Give(ball);
        BallSkins.Use(ball);
        Save();
    }

    /// <summary>Saves the progress, as the real game does half a second after a change. A later kill mustn't undo the change.</summary>
    void Save()
    {
        Preferences.Flush();
        last[computer] = Now;
    }

    void Play()
    {
        int level = Math.Min(Now.Level + random.Next(1, 4), 100);
        history.Add($"plays to {level}");
        foreach (var cleared in Root.Data.pack.levelRecords.Take(level - 1).Where(cleared => !cleared.record.isClear))
        {
            cleared.record.isClear = true;
            cleared.record.starCount = random.Next(1, 4);
            cleared.SaveContext();
        }
        Root.Data.gameData.MoveOn(level - 1);
        Save();
    }

    void Buy()
    {
        if (!PurchaseManager.Buy(Bundle, "iap")) return;
        history.Add("buys");
        Save();
        bought.Add(PurchaseManager.Bought[^1].Number);
    }

    /// <summary>
    /// Signs in to a random network. In one of three cases the connection breaks. The player then cancels, unless the game is killed.
    /// </summary>
    void SignIn(bool isKilled)
    {
        var network = random.Next(2) == 0 ? Network.GOOGLE : Network.FACEBOOK;
        history.Add($"signs in with {network}");
        bool isBroken = random.Next(3) == 0;
        if (isBroken)
        {
            history.Add("the connection breaks");
            computers.Services.Faults.Begin(random.Next(1, 12), random.Next(2) == 0 ? Fault.Cut : Fault.Lost);
        }
        using var cancel = new CancellationTokenSource();
        var signingIn = PlayersComputers.SignIn(network, cancel.Token);
        GoSomeFrames(signingIn);
        if (!isKilled)
        {
            if (isBroken) cancel.Cancel();
            GoToEnd(signingIn);
        }
        computers.Services.Faults.Mend();
    }

    void GoSomeFrames(Task task)
    {
        for (int frames = random.Next(MaxFrames); frames > 0 && !task.IsCompleted; frames--) stage.Frames();
    }

    void GoToEnd(Task task) => stage.Until(task, 120);

    void Connect()
    {
        computers.Connect(isOffline);
        GlobalNetworkChecker.NetworkStateChanged(!isOffline);
    }

    void SitDownAt(int next)
    {
        history.Add($"sits down at {next}");
        computer = next;
        computers.SitDownAt(next);
        Start();
    }

    void Kill()
    {
        history.Add("is killed");
        computers.Kill();
        Start();
    }

    void Start()
    {
        stage = new();
        Root.Reload();
        Startup.Register();
        Connect();
        SetTime(Clock.UtcNow);
        GoToEnd(KaironHelper.InitAsync());
        if (KaironHelper.IsReady) GoToEnd(MirraneHelper.Sync());
        GoToEnd(MirraneHelper.SendLast());
        Check();
    }

    void Check()
    {
        var now = Now;
        if (last.TryGetValue(computer, out var before) && now != before && !chosen.Contains(now)) AddFault($"{now} in place of {before}");
        last[computer] = now;
    }

    void AddFault(string fault) => faults.Add($"seed {seed}: {fault} after {string.Join(", ", history)}");

    /// <summary>Signs in at both computers, and checks that the player has all that was bought.</summary>
    void End()
    {
        isOffline = false;
        answer = Choice.SelectServer;
        foreach (int next in (int[])[1, 2, 1, 2])
        {
            last.Clear();
            SitDownAt(next);
            if (KaironHelper.IsSocialLoggedIn) KaironHelper.SocialLogout();
            GoToEnd(PlayersComputers.SignIn(Network.GOOGLE));
            GoToEnd(MirraneHelper.SendLast());
        }
        string[] has = [.. PurchaseManager.Bought.Select(purchase => purchase.Number)];
        int rubies = Wallet.GetItemCount("coin");
        if (has.Distinct().Count() != has.Length || !bought.SetEquals(has) || rubies != FirstCoins + CoinsOfBundle * bought.Count)
            AddFault($"{has.Length} purchases and {rubies} rubies in place of {bought.Count}");
    }
}
