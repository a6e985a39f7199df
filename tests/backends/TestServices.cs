using System.Net.Http.Json;

namespace Zephra.Backends.Tests;

/// A game on the stage with the real services behind a real socket, all of it new.
public class TestServices : IDisposable
{
    public TestServices()
    {
        string folder = Path.Combine(Folders.Data, Path.GetRandomFileName());
        Backend = Task.Run(() => Backend.Start(folder, port: 0)).Result;
        Preferences.DeleteAll();
        Stage = BeginGame();
        KaironHelper.Forget();
    }

    protected Backend Backend { get; }
    protected Stage Stage { get; private set; }

    /// The program starts again, with everything that it has saved.
    protected Stage BeginGame()
    {
        Server.Home = Task.FromResult<Uri?>(Backend.Address);
        Stage.IsOthersTurn = static () => WebRequestHelper.IsBusy;
        return Stage = new();
    }

    protected void Login()
    {
        Stage.Until(KaironHelper.InitAsync());
        Assert.True(KaironHelper.IsReady);
    }

    /// What developers tell the services.
    protected void Post(string path, object request)
    {
        using var client = new HttpClient { BaseAddress = Backend.Address };
        Assert.True(client.PostAsJsonAsync(path, request).Result.IsSuccessStatusCode);
    }

    public virtual void Dispose()
    {
        Server.Home = Task.FromResult<Uri?>(null);
        Task.Run(Backend.DisposeAsync().AsTask).Wait();
        GC.SuppressFinalize(this);
    }
}
