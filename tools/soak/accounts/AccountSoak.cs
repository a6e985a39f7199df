using QarthModule.Core;
using Zephra.Backends;
using Zephra.Engine;
using Choice = Zephra.ResolveDataConflictResult;
using Network = Zephra.LoginBridge.TYPE;

namespace Zephra.Tools;

/// <summary>
/// Simulates a player with two computers and two social networks. He plays, buys, signs in and out, is offline for a while, and his game is
/// killed at any frame. His progress may only ever change by his own choice, and in the end he must have everything that he has bought,
/// exactly once.
/// </summary>
public sealed class AccountSoak(int seed = 0, int steps = 0) : IDisposable
{
    const string Bundle = "gems50";
    const int CoinsOfBundle = 50, FirstCoins = 200, LongestStep = 90;

    /// <summary>The progress that the player would miss: his levels with their stars, his balls, and the chosen one.</summary>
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

    readonly Random dice = new(seed);
    readonly PlayersComputers computers = new();
    readonly List<string> history = [], faults = [];
    readonly HashSet<string> bought = [];
    readonly Dictionary<int, Standing> last = [];

    /// <summary>The saves that the player has chosen in this step: they may replace the one on the computer.</summary>
    readonly List<Standing> chosen = [];

    /// <summary>The save that the player always chooses. If it's null, he chooses at random.</summary>
    Choice? answer;

    Stage stage = null!;
    int computer;
    bool isOffline;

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
    /// Sets up a player with a save and a purchase on each of two computers. He signs in on the second one, chooses a save, and the game is
    /// killed after this number of frames. Returns whether the sign-in was over by then.
    /// </summary>
    public bool Sweep(bool isOther, int frames, out IReadOnlyList<string> faults)
    {
        Begin();
        foreach (int next in (int[])[1, 2])
        {
            SitDownAt(next);
            Play();
            Buy();
            if (next == 1) Go(SignIn(Network.GOOGLE), isKilled: false);
            Go(MirraneHelper.SendLast(), isKilled: false);
        }
        answer = isOther ? Choice.SelectServer : Choice.SelectClient;
        chosen.Clear();
        var signingIn = SignIn(Network.GOOGLE);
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
        var choice = answer ?? (Choice)dice.Next(3);
        history.Add($"asked: {choice}");
        if (choice == Choice.SelectServer) chosen.Add(Standing.Of(server));
        return choice;
    }

    void Step()
    {
        chosen.Clear();
        bool isKilled = dice.Next(3) == 0;
        switch (dice.Next(9))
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
                SitDownAt(dice.Next(1, 3));
                return;
        }
        if (!isKilled) Go(MirraneHelper.SendLast(), isKilled: false);
        else Kill();
        Check();
    }

    void ChooseBall()
    {
        var ball = Root.Data.starQuest.quests[dice.Next(2)];
        history.Add($"chooses {ball.spriteName}");
        if (!BallSkins.Owns(ball)) BallSkins.Own(ball);
        BallSkins.Use(ball);
        Note();
    }

    /// <summary>Called after a change: saves everything, as the game would within half a second, and remembers it.</summary>
    void Note()
    {
        Preferences.Flush();
        last[computer] = Now;
    }

    void Play()
    {
        int level = Math.Min(Now.Level + dice.Next(1, 4), 100);
        history.Add($"plays to {level}");
        foreach (var cleared in Root.Data.pack.levelRecords.Take(level - 1).Where(static cleared => !cleared.record.isClear))
        {
            (cleared.record.isClear, cleared.record.starCount) = (true, dice.Next(1, 4));
            cleared.SaveContext();
        }
        Root.Data.gameData.MoveOn(level - 1);
        Note();
    }

    void Buy()
    {
        if (!PurchaseManager.Buy(Bundle, "iap")) return;
        history.Add("buys");
        Note();
        bought.Add(PurchaseManager.Bought[^1].Number);
    }

    /// <summary>Signs in to a random network. In one of three cases the connection breaks, and the player cancels.</summary>
    void SignIn(bool isKilled)
    {
        var network = dice.Next(2) == 0 ? Network.GOOGLE : Network.FACEBOOK;
        history.Add($"signs in with {network}");
        bool isBroken = dice.Next(3) == 0;
        if (isBroken)
        {
            history.Add("the line breaks");
            computers.Services.Faults.Begin(dice.Next(1, 12), dice.Next(2) == 0 ? Fault.Cut : Fault.Lost);
        }
        using var cancel = new CancellationTokenSource();
        var signingIn = SignIn(network, cancel.Token);
        Go(signingIn, isKilled: true);
        if (!isKilled)
        {
            if (isBroken) cancel.Cancel();
            Go(signingIn, isKilled: false);
        }
        computers.Services.Faults.Mend();
    }

    static async Task SignIn(Network network, CancellationToken cancel = default)
    {
        if (await KaironHelper.SocialLogin(network, cancel) is var result
            && await MirraneHelper.SyncWithSocialLoginResult(result, network) != SyncResult.Success) KaironHelper.SocialLogout();
    }

    /// <summary>Runs frames until the task has ended or, with isKilled, for a random number of frames.</summary>
    void Go(Task task, bool isKilled)
    {
        if (isKilled)
            for (int frames = dice.Next(LongestStep); frames > 0 && !task.IsCompleted; frames--) stage.Frames();
        else stage.Until(task, 120);
    }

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
        ServerTime.Instance.Set(Clock.UtcNow);
        Go(KaironHelper.InitAsync(), isKilled: false);
        if (KaironHelper.IsReady) Go(MirraneHelper.Sync(), isKilled: false);
        Go(MirraneHelper.SendLast(), isKilled: false);
        Check();
    }

    void Check()
    {
        var now = Now;
        if (last.TryGetValue(computer, out var before) && now != before && !chosen.Contains(now)) Blame($"{now} in place of {before}");
        last[computer] = now;
    }

    void Blame(string fault) => faults.Add($"seed {seed}: {fault} after {string.Join(", ", history)}");

    /// <summary>The player signs in on both computers, and must have everything that he has bought.</summary>
    void End()
    {
        isOffline = false;
        answer = Choice.SelectServer;
        foreach (int next in (int[])[1, 2, 1, 2])
        {
            last.Clear();
            SitDownAt(next);
            if (KaironHelper.IsSocialLoggedIn) KaironHelper.SocialLogout();
            Go(SignIn(Network.GOOGLE), isKilled: false);
            Go(MirraneHelper.SendLast(), isKilled: false);
        }
        string[] has = [.. PurchaseManager.Bought.Select(static purchase => purchase.Number)];
        int rubies = Wallet.GetItemCount("coin");
        if (has.Distinct().Count() != has.Length || !bought.SetEquals(has) || rubies != FirstCoins + CoinsOfBundle * bought.Count)
            Blame($"{has.Length} purchases and {rubies} rubies in place of {bought.Count}");
    }

    public void Dispose() => computers.Dispose();
}
