using QarthModule.Core;
using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>A player's computers, each with a folder of its own, and services that know nobody else.</summary>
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
        // Who gets no answer needn't wait for it.
        Stage.IsOthersTurn = () => Services.Faults[""] != Fault.Silent && (WebRequestHelper.IsBusy || !visit.IsCompleted);
    }

    public Backend Services { get; private set; }

    /// <summary>Who he says he is in his browser.</summary>
    public string Person { get; set; } = "marisol";

    Backend Begin() => Task.Run(() => Backend.Start(Path.Combine(folder, "services"), port: 0)).Result;

    void End() => Task.Run(Services.DisposeAsync().AsTask).Wait();

    public void RestartServices()
    {
        End();
        Services = Begin();
    }

    /// <summary>The next start of the game is one there.</summary>
    public void SitDownAt(int computer) =>
        Preferences.Open(Folders.Data = Directory.CreateDirectory(Path.Combine(folder, $"{computer}")).FullName);

    public void Connect(bool isOffline) => Server.Home = Task.FromResult<Uri?>(isOffline ? nowhere : Services.Address);

    /// <summary>Whatever network the page belongs to, he says there who he is.</summary>
    async Task SignInAt(string page)
    {
        if (!page.StartsWith("http")) return; // one that he only reads
        using var browser = new HttpClient { Timeout = TimeSpan.FromSeconds(5) };
        try
        {
            await Task.Run(() => browser.PostAsync(page, new FormUrlEncodedContent([new("person", Person)])));
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
        {
            // without a network there's no page
        }
    }

    /// <summary>Only what was on the disk is left.</summary>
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
        End();
        Directory.Delete(folder, recursive: true);
    }
}
