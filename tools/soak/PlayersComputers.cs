using QarthModule.Core;
using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Several computers of one player, each with a data folder of its own, and services that nobody else uses.</summary>
sealed class PlayersComputers : IDisposable
{
    static readonly Uri nowhere = new("http://127.0.0.1:1");

    readonly string before = Folders.Data, folder = Directory.CreateTempSubdirectory("zephra-player").FullName;
    readonly Action<string> browse = App.Browse;
    readonly Func<bool> isOthersTurn = Stage.IsOthersTurn;
    Task visit = Task.CompletedTask;

    public PlayersComputers()
    {
        Services = Begin();
        App.Browse = page => visit = SignInAt(page);
        // If the services are set to give no answer, there's nothing to wait for.
        Stage.IsOthersTurn = () => Services.Faults[""] != Fault.Silent && (WebRequestHelper.IsBusy || !visit.IsCompleted);
    }

    public Backend Services { get; private set; }

    /// <summary>The person as whom the player signs in with the browser.</summary>
    public string Person { get; set; } = "marisol";

    Backend Begin() => Task.Run(() => Backend.Start(Path.Combine(folder, "services"), port: 0)).Result;

    public void RestartServices()
    {
        Services.End();
        Services = Begin();
    }

    /// <summary>Chooses the computer on which the game is started next.</summary>
    public void SitDownAt(int computer) =>
        Preferences.Open(Folders.Data = Directory.CreateDirectory(Path.Combine(folder, $"{computer}")).FullName);

    public void Connect(bool isOffline) => Server.Home = Task.FromResult<Uri?>(isOffline ? nowhere : Services.Address);

    /// <summary>Signs in as the chosen person on the page that the game has opened, whichever network it belongs to.</summary>
    async Task SignInAt(string page)
    {
        if (!page.StartsWith("http")) return; // some pages are only for reading
        using var browser = new HttpClient { Timeout = TimeSpan.FromSeconds(5) };
        try
        {
            await Task.Run(() => browser.PostAsync(page, new FormUrlEncodedContent([new("person", Person)])));
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
        {
            // Offline, the page can't be reached.
        }
    }

    /// <summary>Signs in to a social network, and syncs the save. If the sync fails, signs out again.</summary>
    public static async Task SignIn(LoginBridge.TYPE network, CancellationToken cancel = default)
    {
        var result = await KaironHelper.SocialLogin(network, cancel);
        if (await MirraneHelper.SyncWithSocialLoginResult(result, network) != SyncResult.Success) KaironHelper.SocialLogout();
    }

    /// <summary>Ends the game as a kill does: only changes that are already on the disk stay.</summary>
    public void Kill()
    {
        string file = Path.Combine(Folders.Data, "preferences");
        byte[]? disk = File.Exists(file) ? File.ReadAllBytes(file) : null;
        Preferences.Open(before);
        if (disk != null) File.WriteAllBytes(file, disk);
        else File.Delete(file);
        Preferences.Open(Folders.Data);
    }

    public void Dispose()
    {
        Server.Home = Task.FromResult<Uri?>(null);
        App.Browse = browse;
        Stage.IsOthersTurn = isOthersTurn;
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        Preferences.Open(Folders.Data = before);
        Services.End();
        Directory.Delete(folder, recursive: true);
    }
}
