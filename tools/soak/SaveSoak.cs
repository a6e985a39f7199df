using QarthModule.Core;
using Zephra.Backends;
using Zephra.Engine;
using Choice = Zephra.ResolveDataConflictResult;
using Network = Zephra.LoginBridge.TYPE;

namespace Zephra.Tools;

/// <summary>
/// Simulates a player who goes on at other computers while the game here stays open or is killed. Popups are open, requests are lost, and
/// the player signs in to a second account, all in any order. Each gain is a bit of its own in the number of rubies, so nothing vanishes
/// unnoticed: only what the player was shown and has given up may be lost.
/// </summary>
sealed class SaveSoak(int seed, int steps) : IDataConflictResolver
{
    /// <summary>The number of bits in which gains can be stored.</summary>
    const int MaxGains = 31;

    /// <summary>The time after which a game that is left alone knows that its player was away.</summary>
    const int AbsenceSeconds = 120;

    const int MaxWaitSeconds = 600;

    readonly Random random = new(seed);
    readonly PlayersComputers computers = new();
    readonly List<string> history = [], accounts = [];

    Stage stage = null!;
    string? fault;
    int gains;

    /// <summary>The gains that the player has given up, as bits.</summary>
    int givenUp;

    /// <summary>The rubies in the two saves between which the player has last chosen, here and on the services.</summary>
    (int, int)? chosen;

    /// <summary>
    /// The rubies in the services' save when the player has closed the question. Until the save changes, the question doesn't come again.
    /// </summary>
    int? declined;

    bool isPopupOpen, isAsked, isTrouble, isEnding;

    /// <summary>Whether the player can do something: no question is open, and the screen isn't locked.</summary>
    bool IsFree => !isAsked && !ScreenLock.IsLock;

    static int Here => Wallet.GetItemCount("coin");

    /// <summary>Returns a description of the first fault and of the steps before it, or null if there was no fault.</summary>
    public string? Run()
    {
        using var _ = computers;
        MirraneHelper.SetDataConflictResolver(this);
        try
        {
            Begin(2, Network.FACEBOOK);
            Begin(1, Network.GOOGLE);
            for (int i = 0; i < steps && fault == null; i++) Step();
            if (fault == null) End();
        }
        catch (TimeoutException e)
        {
            fault ??= e.Message;
        }
        return fault == null ? null : $"{fault} after {string.Join(", ", history)}";
    }

    /// <summary>Starts the game on a new computer, which gets an account for the player's social account.</summary>
    void Begin(int computer, Network network)
    {
        computers.SitDownAt(computer);
        Start();
        Wallet.LoadFromJson("""["coin", 0]""");
        Wallet.Save();
        SignIn(network);
        accounts.Add(KaironHelper.UserId!);
    }

    void Start()
    {
        stage = new();
        Root.Reload();
        Startup.Register();
        computers.Connect(isOffline: false);
        ServerTime.Instance.Set(Clock.UtcNow);
        (isPopupOpen, isAsked, chosen, declined) = (false, false, null, null);
        KaironHelper.OnCompleteInit += (result, type) => MirraneHelper.SyncWithInitLoginResult(result, type).Forget();
        StayUntil(KaironHelper.InitAsync());
        Rest();
    }

    void Step()
    {
        switch (random.Next(14))
        {
            case 0 or 1 or 2 or 3:
                ComeBack();
                break;
            case 4 or 5 when IsFree:
                Gain("plays");
                break;
            case 6 when IsFree:
                StayUntil(ClaimPrize());
                break;
            case 7 or 8 when IsFree:
                history.Add((isPopupOpen = !isPopupOpen) ? "opens a popup" : "closes the popup");
                break;
            case 9 or 10:
                if (isTrouble) EndTrouble();
                else BeginTrouble();
                break;
            case 11:
                Kill();
                break;
            case 12:
                history.Add("sends the last changes");
                StayUntil(MirraneHelper.SendLast());
                break;
            case 13 when IsFree && !isPopupOpen:
                SignIn(random.Next(2) == 0 ? Network.GOOGLE : Network.FACEBOOK);
                break;
        }
        stage.Seconds(random.Next(30));
        if (OneIn(2)) Rest();
        Check();
    }

    void ComeBack()
    {
        stage.Seconds(AbsenceSeconds);
        if (!OneIn(3)) GoOnElsewhere();
        history.Add("comes back");
        Touch();
    }

    static void Touch() => Pointer.Move(new(300, 300 + (float)Clock.SinceStart % 100));

    /// <summary>Lets the player wait for something. The mouse moves meanwhile, so that the game knows that somebody is there.</summary>
    void StayUntil(Task task)
    {
        for (int seconds = 0; !task.IsCompleted; seconds++)
        {
            if (seconds == MaxWaitSeconds) throw new TimeoutException("The player waits for ever");
            Touch();
            stage.Seconds(1);
        }
        task.GetAwaiter().GetResult();
    }

    /// <summary>Waits until nothing goes on any more.</summary>
    void Rest() => StayUntil(After.Until(() => IsFree && !WebRequestHelper.IsBusy && !MirraneHelper.IsUploading));

    void Kill()
    {
        history.Add(isAsked ? "is killed during a question" : "is killed");
        Preferences.Flush(); // "soak kills" looks for what a kill loses at once
        computers.Kill();
        Start();
    }

    void SignIn(Network network)
    {
        history.Add($"signs in with {network}");
        chosen = null;
        if (KaironHelper.IsSocialLoggedIn) KaironHelper.SocialLogout();
        StayUntil(PlayersComputers.SignIn(network));
    }

    /// <summary>
    /// Starts the game anew: if the player has closed the question, it comes again. Then the services have to get the save that goes on.
    /// </summary>
    void End()
    {
        EndTrouble();
        isEnding = true;
        Kill();
        for (int tries = 0; OnServices(KaironHelper.UserId!) != Here; tries++)
        {
            if (tries == 10)
            {
                fault ??= $"{Here:X} isn't saved";
                break;
            }
            stage.Seconds(20);
            Touch();
            Rest();
        }
        Check();
    }

    bool OneIn(int count) => random.Next(count) == 0;

    // ---- What the player has ----

    void Gain(string how)
    {
        if (gains == MaxGains) return;
        int gain = 1 << gains++;
        history.Add($"{how} for {gain:X}");
        Goods.Grant("coin", gain, nameof(COFFREY_WHERE.event_goldencup));
    }

    /// <summary>A prize mustn't come into a save that the player may still have to give up.</summary>
    async Task ClaimPrize()
    {
        if (!await MirraneHelper.MayTakeReward()) return;
        int there = OnServices(KaironHelper.UserId!);
        if (!isTrouble && there != declined && (there & ~Here & ~givenUp) != 0) fault ??= $"A prize came to {Here:X}, not to {there:X}";
        Gain("gets a prize");
    }

    /// <summary>Looks for each gain in this computer's save, in those of both accounts, and among what was given up.</summary>
    void Check()
    {
        int found = accounts.Aggregate(Here | givenUp, (sum, account) => sum | OnServices(account));
        int lost = (int)((1L << gains) - 1) & ~found;
        if (lost != 0) fault ??= $"{lost:X} is lost";
    }

    int OnServices(string account) => Find(account) is { } game ? CoinsOf(game) : 0;

    Sync.Game? Find(string account) =>
        computers.Services.InTurn(() => new Shelf<Sync.Game>(computers.Services.Store, "game").Find(account));

    static int CoinsOf(Sync.Game game) => new UserWalletData(game.Records["walletdata"]).GetCount("coin");

    // ---- Other computers ----

    /// <summary>
    /// Another computer has taken over one of the player's saves. There, the player has looked at it, has got something, or has replaced it
    /// by an older one.
    /// </summary>
    void GoOnElsewhere()
    {
        string account = OneIn(4) ? accounts[random.Next(accounts.Count)] : KaironHelper.UserId!;
        if (Find(account) is not { } game || gains == MaxGains) return;
        int coins = CoinsOf(game), now = coins;
        if (OneIn(4)) now &= random.Next();
        if (!OneIn(3)) now |= 1 << gains++;
        givenUp |= coins & ~now;
        chosen = null;
        history.Add($"{coins:X} becomes {now:X} elsewhere");
        Dictionary<string, string> records = new(game.Records) { ["walletdata"] = $"""["coin", {now}]""" };
        computers.Services.InTurn(() => computers.Services.Get<Sync>().Put(account, "elsewhere", records, DateTime.UtcNow));
    }

    // ---- The question which save goes on ----

    bool IDataConflictResolver.IsReadyToResolve => !isPopupOpen;

    async Task<Choice> IDataConflictResolver.Execute(string hereVersion, SavedGame here, string thereVersion, SavedGame there)
    {
        if (chosen == (here.Coins, there.Coins)) fault ??= $"Asked twice about {here.Coins:X} and {there.Coins:X}";
        isAsked = true;
        await After.RealSeconds(1);
        isAsked = false;
        var choice = random.Next(10) switch { < 5 => Choice.SelectServer, < 9 => Choice.SelectClient, _ => Choice.None };
        if (isEnding && choice == Choice.None) choice = Choice.SelectClient;
        history.Add($"asked about {here.Coins:X} and {there.Coins:X}: {choice}");
        if (choice == Choice.SelectServer) givenUp |= here.Coins & ~there.Coins;
        if (choice == Choice.SelectClient) givenUp |= there.Coins & ~here.Coins;
        chosen = choice == Choice.None ? null : (here.Coins, there.Coins);
        if (isEnding) return choice;
        if (OneIn(5)) GoOnElsewhere(); // while the question was open
        declined = choice == Choice.None ? OnServices(KaironHelper.UserId!) : null;
        if (OneIn(4)) BeginTrouble();
        if (OneIn(2)) ClaimSoon().Forget();
        return choice;
    }

    /// <summary>Claims a prize while the services are told of the answer.</summary>
    async Task ClaimSoon()
    {
        for (int frames = random.Next(30); frames > 0; frames--) await After.Frame();
        await ClaimPrize();
    }

    // ---- The services ----

    /// <summary>The next requests are lost or answered late, those of the log-in or those of the cloud save.</summary>
    void BeginTrouble()
    {
        isTrouble = true;
        string service = OneIn(4) ? "login" : "sync";
        var trouble = random.Next(3) switch { 0 => Fault.Cut, 1 => Fault.Lost, _ => Fault.Slow };
        history.Add($"[{service}: {trouble}]");
        var services = computers.Services.Faults;
        (services[service], services.Left, services.SlowSeconds) = (trouble, random.Next(1, 5), 0.5 + random.Next(3));
    }

    void EndTrouble()
    {
        history.Add("[all is well]");
        isTrouble = false;
        computers.Services.Faults.Mend();
    }
}
