using System.Reflection;
using Choice = Zephra.ResolveDataConflictResult;
using Network = Zephra.LoginBridge.TYPE;

namespace Zephra.Backends.Tests;

/// <summary>
/// Two data folders stand for a player's two computers, which are used one after the other. The number of rubies tells where a save comes
/// from: a hundred for each level, plus the computer's number.
/// </summary>
public abstract class TwoComputers : TestServices
{
    protected const int First = 1, Second = 2;

    protected readonly string home = Folders.Data;

    /// <summary>
    /// The saves between which the player had to choose, an entry for each question: the level of this computer's save, and the level of
    /// the save on the services.
    /// </summary>
    protected readonly List<(int, int)> asked = [];

    /// <summary>The save that the player chooses.</summary>
    protected Choice answer = Choice.Error;

    protected TwoComputers()
    {
        App.Browse = page => ChooseIn(page, "marisol");
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((device, server) =>
        {
            asked.Add((device.Level, server.Level));
            return Task.FromResult(answer);
        }));
        Use(First);
    }

    public override void Dispose()
    {
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        Folders.Data = home;
        Preferences.Open(home);
        base.Dispose();
    }

    /// <summary>Starts the game on the computer with this number.</summary>
    protected void Use(int computer, bool willSync = true)
    {
        SitDownAt(computer);
        StartWithoutPages(willSync);
    }

    protected void SitDownAt(int computer)
    {
        Folders.Data = Path.Combine(home, $"{GetHashCode()}", $"{computer}");
        Directory.CreateDirectory(Folders.Data);
        Preferences.Open(Folders.Data);
    }

    /// <summary>Starts the game without its pages, logs in and, unless told not to, syncs.</summary>
    protected void StartWithoutPages(bool willSync = true)
    {
        BeginRun();
        ServerTime.Instance.Set(Clock.UtcNow);
        Stage.Until(KaironHelper.InitAsync());
        if (KaironHelper.IsReady && willSync) Stage.Until(MirraneHelper.Sync());
        Settle();
    }

    /// <summary>Waits until no request is under way.</summary>
    protected void Settle()
    {
        Stage.Frames(2);
        Stage.Until(() => !WebRequestHelper.IsBusy && !MirraneHelper.IsUploading);
    }

    /// <summary>
    /// Kills the program and starts it again. It finds the given preferences file; null stands for the file as it is now.
    /// </summary>
    protected void Kill(byte[]? disk = null)
    {
        string file = Path.Combine(Folders.Data, "preferences");
        disk ??= File.Exists(file) ? File.ReadAllBytes(file) : [];
        Preferences.Open(home);
        File.WriteAllBytes(file, disk);
        Preferences.Open(Folders.Data);
        BeginRun();
    }

    protected void Play(int toLevel, int computer)
    {
        foreach (var level in Root.Data.pack.levelRecords.Take(toLevel - 1))
        {
            (level.record.isClear, level.record.starCount) = (true, 2);
            level.SaveContext();
        }
        SetLevel(toLevel - 1);
        Wallet.LoadFromJson($"""["coin", {toLevel * 100 + computer}]""");
        Wallet.Save();
        MirraneHelper.UploadClientData("gamedata");
        MirraneHelper.UploadClientData("walletdata");
        Settle();
    }

    /// <summary>Plays without a connection to the services.</summary>
    protected void PlayAlone(int toLevel)
    {
        Backend.Faults[""] = Fault.Cut;
        Play(toLevel, First);
        Backend.Faults.Mend();
    }

    /// <summary>Stores progress from another computer on the services. This computer doesn't know about it yet.</summary>
    protected void PlayElsewhere(int level, bool isWhole = true, string device = "elsewhere", params (string Name, string Json)[] more)
    {
        Dictionary<string, string> records = new()
        {
            ["gamedata"] = Json.Compact.Write(new UserGameData { lastLevelIndex = level - 1,
                starCounts = [.. Enumerable.Repeat(2, level - 1)] }),
        };
        if (isWhole) records["walletdata"] = $"""["coin", {level * 100 + Second}]""";
        foreach (var (name, json) in more) records[name] = json;
        Backend.InTurn(() => Backend.Get<Sync>().Put(KaironHelper.UserId!, device, records, DateTime.UtcNow));
    }

    protected LoginResult SignIn(Network network = Network.GOOGLE)
    {
        var result = Stage.Until(KaironHelper.SocialLogin(network));
        if (result is LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin) Stage.Until(MirraneHelper.Sync());
        Settle();
        return result;
    }

    /// <summary>Sends a request that <see cref="Server.Fake"/> has caught, and returns the services' answer.</summary>
    protected static async Task<object?> PassOn(object call)
    {
        var sent = (Task)call.GetType().GetMethod("Send", BindingFlags.Instance | BindingFlags.NonPublic)!.Invoke(call, null)!;
        await sent;
        return sent.GetType().GetProperty("Result")!.GetValue(sent);
    }

    /// <summary>Starts the game and waits for its first page.</summary>
    protected void Start()
    {
        BeginRun();
        Platform.IsTOSAgreed = true;
        UpdatePopup.SetSeen();
        Startup.Start();
        Stage.Until(() => PageManager.CurrentPage != null && !PageManager.IsChanging);
    }

    /// <summary>Taps buttons one after the other, each as soon as it's there.</summary>
    protected void Tap(params ReadOnlySpan<string> buttons)
    {
        foreach (string name in buttons)
        {
            Stage.Until(() => IsQuiet && World.All<Button>().Any(button => button.Owner.Name == name));
            Stage.Tap(name);
        }
        Stage.Until(() => IsQuiet);
    }

    protected static (int Level, int Stars, int Coins) Game => (Root.Data.gameData.LevelNumber, Director.totalStarCount, Coins);

    protected static (int, int, int) At(int level, int computer) => (level, 2 * (level - 1), level * 100 + computer);

    protected (int, int, int) OnServer(string user) => Backend.InTurn(() =>
    {
        var records = new Shelf<Sync.Game>(Backend.Store, "game").Find(user)!.Records;
        var game = Json.Compact.Read<UserGameData>(records["gamedata"])!;
        return (game.lastLevelIndex + 1, game.starCounts!.Sum(),
            new UserWalletData(records.GetValueOrDefault("walletdata", "[]")).GetCount("coin"));
    });
}
