using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.HttpOverrides;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>All the services that the game talks to, on one port. They run inside the game, or as a program of their own.</summary>
public sealed class Backend : IAsyncDisposable
{
    /// <summary>The default port. If another program uses it, a game's own services take any free one.</summary>
    public const int UsualPort = 27340;

    /// <summary>
    /// The most connections of all players together. A game keeps two open, and needs a few more for its requests: the limit is enough for
    /// thousands of players, and stops an attack.
    /// </summary>
    internal const int MaxConnections = 10_000;

    static readonly TimeSpan shutdownTimeout = TimeSpan.FromSeconds(1);

    static readonly TimeSpan timeToFirstBackup = TimeSpan.FromMinutes(1), backupInterval = TimeSpan.FromMinutes(15);

    /// <summary>Keeps the server from ending at a signal such as Ctrl+C: the program ends it.</summary>
    sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancel) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancel) => Task.CompletedTask;
    }

    readonly WebApplication app;

    /// <summary>The key that developers need; null for a game's own services.</summary>
    readonly string? developerKey;

    readonly Dictionary<string, Service> services;
    readonly Lock turn = new();
    readonly List<Timer> timers = [];
    volatile bool hasEnded;

    Backend(string folder, IPAddress address, int port, bool isShared)
    {
        Folder = folder;
        Store = new(FileIn(folder));
        if (isShared) developerKey = FindOrMakeKey(folder);
        Sessions = new(Store);
        Bots = new();
        services = Services.All(this).ToDictionary(service => service.Name);
        timers.Add(new(_ => Store.Backup(), null, timeToFirstBackup, backupInterval));

        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = shutdownTimeout);
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(address, port, listen => listen.Use(next => connection => Admit(connection, next)));
            kestrel.Limits.MaxConcurrentConnections = MaxConnections;
            kestrel.AddServerHeader = false;
        });
        app = builder.Build();
        // The header that names a request's real sender is only believed if it comes from a proxy on this computer.
        if (isShared) app.UseForwardedHeaders(new() { ForwardedHeaders = ForwardedHeaders.XForwardedFor });
        app.UseWebSockets();
        app.Run(Serve);
    }

    /// <summary>The folder with the services' data.</summary>
    public string Folder { get; }

    /// <summary>
    /// Whether several people use the services. Then nobody is trusted because of their address, which may be a proxy's: developers need a
    /// key, and players a password to sign in. A game's own services trust everybody at the same computer.
    /// </summary>
    public bool IsShared => developerKey != null;

    public ServiceClock Clock { get; } = new();
    public Faults Faults { get; } = new();
    public Store Store { get; }
    public Sessions Sessions { get; }
    public Bots Bots { get; }
    internal RateLimits RateLimits { get; } = new();

    /// <summary>The address of the services, such as http://127.0.0.1:27340.</summary>
    public Uri Address { get; private set; } = null!;

    public IEnumerable<string> Names => services.Keys;

    internal IEnumerable<string> Paths => services.Values.SelectMany(service => service.Paths);

    /// <summary>Starts the services. Throws an IOException if the port is taken. Port 0 takes any free one.</summary>
    public static Task<Backend> Start(string folder, int port = UsualPort) =>
        Start(new Backend(folder, IPAddress.Loopback, port, isShared: false));

    /// <summary>Starts services for several people, who reach them at the given address of this computer, or through a proxy.</summary>
    public static Task<Backend> StartShared(string folder, int port, IPAddress address) =>
        Start(new Backend(folder, address, port, isShared: true));

    static async Task<Backend> Start(Backend backend)
    {
        try
        {
            await backend.app.StartAsync();
        }
        catch
        {
            await backend.DisposeAsync();
            throw;
        }
        backend.Address = new(backend.app.Services.GetRequiredService<IServer>()
            .Features.Get<IServerAddressesFeature>()!.Addresses.First());
        return backend;
    }

    /// <summary>
    /// Starts the services of one game. If another program has the usual port, they take a free one: the game mustn't talk to an unknown
    /// program.
    /// </summary>
    public static async Task<Backend> StartOwn(string folder)
    {
        try
        {
            return await Start(folder);
        }
        catch (IOException e) when (e.InnerException is AddressInUseException)
        {
            return await Start(folder, port: 0);
        }
    }

    static string FileIn(string folder) => Path.Combine(folder, "services.db");

    /// <summary>
    /// Copies the database in a folder into one file. To restore it, replace services.db with this file. Refuses to write into a folder
    /// that services use, where the copy could replace their database.
    /// </summary>
    public static void Copy(string folder, string target)
    {
        if (!File.Exists(FileIn(folder))) throw new FileNotFoundException($"{folder} has no data of services");
        string targetFolder = Path.GetFullPath(Path.Combine(target, ".."));
        if (File.Exists(FileIn(targetFolder)) && File.Exists(Store.LockIn(targetFolder)))
            throw new IOException($"{targetFolder} is for the services' own files. Name a file in another folder.");
        Store.Copy(FileIn(folder), target);
    }

    /// <summary>Returns another service, for services that work together.</summary>
    public T Get<T>() where T : Service => services.Values.OfType<T>().Single();

    /// <summary>Keeps the developers' key in a file that only the services' owner can read.</summary>
    static string FindOrMakeKey(string folder)
    {
        string file = Path.Combine(folder, "developer.key");
        if (File.Exists(file) && File.ReadAllText(file).Trim() is { Length: > 0 } known) return known;
        string key = Sessions.Secret();
        Store.KeepPrivate(file);
        File.WriteAllText(file, key);
        return key;
    }

    /// <summary>Whether a request comes from a developer.</summary>
    internal bool IsDeveloper(HttpContext http) =>
        developerKey != null ? Sessions.Hash($"{http.Request.Headers["apiKey"]}") == Sessions.Hash(developerKey)
        : http.Connection.RemoteIpAddress is { } address && IPAddress.IsLoopback(address);

    /// <summary>Runs requests one after another, so that services need no locks.</summary>
    public T InTurn<T>(Func<T> answer)
    {
        lock (turn) return answer();
    }

    public void InTurn(Action act)
    {
        lock (turn) act();
    }

    /// <summary>Repeats work of a service until the services end. The work takes turns with requests.</summary>
    internal void Every(TimeSpan interval, Action act) => timers.Add(new(_ => InTurn(() =>
    {
        try
        {
            if (!hasEnded) act();
        }
        catch (Exception e) when (!hasEnded)
        {
            Log.Error($"{act.Method.DeclaringType?.Name}.{act.Method.Name} failed", e);
        }
        catch
        {
            // The services have ended while this work was running, so errors are expected. DisposeAsync doesn't wait for the work, since a
            // request that hangs could block it.
        }
    }), null, interval, interval));

    /// <summary>Deletes what the services store under a player's id. Call it within InTurn.</summary>
    public void Forget(string user)
    {
        Store.Together(() =>
        {
            foreach (var service in services.Values) service.Forget(user);
            Sessions.EndAll(user);
        });
    }

    internal static Task RefuseKey(HttpContext http)
    {
        http.Response.StatusCode = StatusCodes.Status401Unauthorized;
        return http.Response.WriteAsync("Invalid authentication credentials");
    }

    /// <summary>
    /// Whether a request to a game's own services comes from outside. A website in the player's browser can send one, by a cross-site
    /// request or by DNS rebinding. A proxy that was set up for shared services can send one, too. Without this check, such a request would
    /// have the same rights as the player at this computer.
    /// </summary>
    static bool IsFromElsewhere(HttpContext http)
    {
        var (headers, host) = (http.Request.Headers, http.Request.Host.Host);
        bool isOwnName = IPAddress.TryParse(host.Trim('[', ']'), out _) || host.Equals("localhost", StringComparison.OrdinalIgnoreCase)
            || host.Equals(Environment.MachineName, StringComparison.OrdinalIgnoreCase);
        return headers.Origin is [{ } origin, ..] && origin != $"{http.Request.Scheme}://{http.Request.Host}"
            || $"{headers["Sec-Fetch-Site"]}" is "cross-site" or "same-site"
            || headers.ContainsKey("X-Forwarded-For") || !isOwnName;
    }

    async Task Admit(ConnectionContext connection, ConnectionDelegate next)
    {
        using var place = RateLimits.Connect(((IPEndPoint)connection.RemoteEndPoint!).Address);
        if (place.IsAcquired) await next(connection);
    }

    async Task Serve(HttpContext http)
    {
        string path = http.Request.Path.Value!;
        int end = path.IndexOf('/', 1);
        string name = end < 0 ? path[1..] : path[1..end];
        // Sends no answer before the data behind it is flushed to disk: else a power cut could undo what a player was told.
        http.Response.OnStarting(Store.Saved);
        try
        {
            if (!IsShared && IsFromElsewhere(http)) http.Response.StatusCode = StatusCodes.Status403Forbidden;
            else if (name == "") await http.Response.WriteAsync($"Zephra {App.Version}");
            else if (!services.TryGetValue(name, out var service)) http.Response.StatusCode = StatusCodes.Status404NotFound;
            else if (!await Faults.Strike(name, http) && !await service.Serve(path[(name.Length + 1)..], http))
                http.Response.StatusCode = StatusCodes.Status404NotFound;
        }
        catch (Exception) when (http.RequestAborted.IsCancellationRequested)
        {
            // The game has closed the connection: nobody waits for the answer.
        }
        catch (Exception e) when (e is BadHttpRequestException or InvalidDataException)
        {
            if (!http.Response.HasStarted)
                http.Response.StatusCode = (e as BadHttpRequestException)?.StatusCode ?? StatusCodes.Status400BadRequest;
        }
        catch (Exception e)
        {
            Log.Error($"{path} failed", e);
            if (!http.Response.HasStarted) http.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    public async ValueTask DisposeAsync()
    {
        hasEnded = true;
        await app.DisposeAsync();
        foreach (var timer in timers) timer.Dispose();
        RateLimits.Dispose();
        Store.Dispose();
    }

    /// <summary>
    /// Ends the services from code that can't await. All work runs on other threads, since the caller's frame loop stands still.
    /// </summary>
    public void End() => Task.Run(async () => await DisposeAsync()).Wait();
}
