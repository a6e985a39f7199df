using System.Net;
using System.Net.Http.Json;

namespace Zephra.Backends.Tests;

/// <summary>
/// Tests of the game with the real services, which it reaches through a socket. Each test has a new stage and new services.
/// </summary>
public abstract class TestServices : IDisposable
{
    public TestServices()
    {
        Backend = BeginServices();
        Preferences.DeleteAll();
        Stage = BeginRun();
        KaironHelper.Forget();
    }

    public virtual void Dispose()
    {
        (Server.Home, Server.HomeName) = (Task.FromResult<Uri?>(null), "");
        EndServices();
    }

    protected Backend Backend { get; set; }
    protected Stage Stage { get; private set; }

    protected static int Coins => Wallet.GetItemCount("coin");

    protected static Backend BeginServices(string? folder = null, bool areShared = false)
    {
        folder ??= Path.Combine(Folders.Data, Path.GetRandomFileName());
        return Task.Run(() => areShared ? Backend.StartShared(folder, port: 0, IPAddress.Loopback) : Backend.Start(folder, port: 0)).Result;
    }

    /// <summary>Replaces the services by new ones, which don't know any player yet.</summary>
    protected void ChangeServices()
    {
        EndServices();
        Backend = BeginServices();
        Server.Home = Task.FromResult<Uri?>(Backend.Address);
    }

    /// <summary>Restarts the services at another address. They keep all that they have stored.</summary>
    protected void RestartServices(bool areShared = false)
    {
        EndServices();
        Backend = BeginServices(Backend.Folder, areShared);
        Server.Home = Task.FromResult<Uri?>(Backend.Address);
    }

    /// <summary>Runs an action, and then puts the services' data back to the state before it, as from a backup.</summary>
    protected void PutServicesBack(Action last)
    {
        Backend.Store.Backup();
        last();
        EndServices();
        string file = Path.Combine(Backend.Folder, "services.db");
        foreach (string end in (string[])["-wal", "-shm"]) File.Delete(file + end);
        File.Move($"{file}.copy", file, overwrite: true);
        RestartServices();
    }

    /// <summary>The number of records of a kind that the services have.</summary>
    protected int CountRecords(string kind) =>
        Backend.InTurn(() => Backend.Store.Rows("SELECT key FROM record WHERE kind = $1", row => row.GetString(0), kind)).Count;

    protected void EndServices() => Backend.End();

    /// <summary>Begins a run of the program on a new stage, with all that it has saved.</summary>
    protected Stage BeginRun()
    {
        Server.Home = Task.FromResult<Uri?>(Backend.Address);
        (Stage.IsOthersTurn, Stage.HasOpenLines) = (() => WebRequestHelper.IsBusy, false);
        return Stage = new();
    }

    /// <summary>
    /// Sets the clocks of the computer, the game and the services to a time in the player's time zone, and starts the program.
    /// </summary>
    protected void StartGame(DateTime now, bool hasServices = true)
    {
        App.Pause(true);
        BeginRun();
        if (!hasServices) Server.Home = Task.FromResult<Uri?>(null);
        var time = now.ToUniversalTime();
        Clock.MoveWall(time - Clock.UtcNow);
        Backend.Clock.Set(time);
        Preferences.Open(Folders.Data);
        World.Reset();
        Root.Reload();
        Startup.Start();
        ServerTime.Instance.Set(time);
    }

    /// <summary>Sets the clocks of the services and of the game.</summary>
    protected void SetTime(DateTime utc)
    {
        Backend.Clock.Set(utc);
        ServerTime.Instance.Set(utc);
    }

    /// <summary>Whether the player can tap anything: no page or popup is changing, and the screen isn't locked.</summary>
    protected static bool IsQuiet =>
        !PopupManager.IsChanging && !PageManager.IsChanging && !ScreenMultiLock.IsLock && !ScreenLock.IsLock;

    /// <summary>Whether a tap on the centre of the part's object reaches it.</summary>
    protected static bool IsInReach(Component part) => Pointer.ObjectAt(part.Owner.WorldCenter)?.IsPartOf(part.Owner) == true;

    /// <summary>Closes all popups with the Escape key.</summary>
    protected void CloseAll()
    {
        while (PopupManager.CurrentPopup != null)
        {
            Stage.Press(Key.Escape);
            Stage.Seconds(0.5);
        }
    }

    protected void Login()
    {
        Stage.Until(KaironHelper.InitAsync());
        Assert.True(KaironHelper.IsReady);
    }

    /// <summary>Chooses one of the sample people on the sign-in page, as the player does in the browser.</summary>
    protected static void ChooseIn(string page, string person) => FillIn(page, ("person", person));

    protected static void FillIn(string page, params (string Name, string Value)[] fields)
    {
        var visit = Task.Run(async () =>
        {
            using var browser = new HttpClient();
            try
            {
                await browser.PostAsync(page, new FormUrlEncodedContent(fields.ToDictionary(field => field.Name, field => field.Value)));
            }
            catch (HttpRequestException)
            {
                // The game or the services may end before the browser gets its answer.
            }
        });
        Stage.IsOthersTurn = () => WebRequestHelper.IsBusy || !visit.IsCompleted;
    }

    /// <summary>Sends a developers' command to the services.</summary>
    protected void Post(string path, object request)
    {
        using var client = new HttpClient { BaseAddress = Backend.Address };
        Assert.True(client.PostAsJsonAsync(path, request).Result.IsSuccessStatusCode);
    }
}
