/*
 * Reads the command line, then either copies the services' data into a file or runs the services
 * until the process is told to stop. Parsing comes first: a mistake in the arguments ends the
 * program with 1 before the action runs. Otherwise the action picks Backend.Copy or Serve, and
 * turns the failures it expects into one line from ReasonOf and the exit code 1. Serve keeps the
 * backend open while it waits for a signal, and disposes of it only afterwards.
 */
using System.CommandLine;
using System.Globalization;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Microsoft.AspNetCore.Connections;
using Microsoft.Data.Sqlite;
using Zephra.Backends;
using Zephra.Engine;

// An environment variable can undo the build's invariant culture: numbers in resources would then be misread.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
Option<int> port = new("--port") { Description = "The port at which games find them.", DefaultValueFactory = _ => Backend.UsualPort };
Option<string> data = new("--data")
{
    Description = "The folder with their data.", DefaultValueFactory = _ => Path.Combine(Folders.Data, "shared services"),
};
Option<bool> all = new("--everybody") { Description = "Also answer other machines." };
Option<string?> backup = new("--backup") { Description = "Only copy the data into this file, also while the services run." };
var command = new RootCommand("The services that the game talks to, for several games or machines.") { port, data, all, backup };
command.SetAction(async (options, _) =>
{
    try
    {
        // A given --backup wins: the port and --everybody then choose nothing, and no service is
        // started.
        if (options.GetValue(backup) is { } copy) Backend.Copy(options.GetValue(data)!, copy);
        else await Serve(options.GetValue(data)!, options.GetValue(port), options.GetValue(all));
        return 0;
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException or SocketException or SqliteException or ArgumentException)
    {
        string failure = options.GetValue(backup) == null ? "The services can't start" : "There's no copy";
        Console.Error.WriteLine($"{failure}: {ReasonOf(e, options.GetValue(port))}");
        return 1;
    }
});
var parsed = command.Parse(args);
// Only the first mistake is printed. With none, the list pattern doesn't match and the command
// runs.
if (parsed.Errors is not [var mistake, ..]) return await parsed.InvokeAsync();
Console.Error.WriteLine(mistake.Message);
return 1;

static async Task Serve(string folder, int port, bool isForAll)
{
    await using var backend = await Backend.StartShared(folder, port, isForAll ? IPAddress.Any : IPAddress.Loopback);
    var machine = isForAll ? OwnAddresses() : [IPAddress.Loopback];
    // OwnAddresses falls back to loopback, so there's at least one address here, and addresses[0]
    // below exists.
    string[] addresses = [.. machine.Select(address => $"http://{address}:{backend.Address.Port}")];
    Console.WriteLine($"Zephra's services are at {string.Join(" and ", addresses)}, with their data in {backend.Folder}");
    Console.WriteLine($"Games started with ZEPHRA_SERVICES={addresses[0]} meet there");
    var ended = new TaskCompletionSource();
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    await ended.Task;

    void End(PosixSignalContext signal)
    {
        // Holds back the default handling, which would end the process before the backend is
        // disposed of.
        signal.Cancel = true;
        // A second signal does nothing here, where SetResult would throw.
        ended.TrySetResult();
    }
}

// The addresses at which other computers reach this one. Without a network, it's only the loopback address.
static IEnumerable<IPAddress> OwnAddresses() => NetworkInterface.GetAllNetworkInterfaces()
    .Where(network => network.OperationalStatus == OperationalStatus.Up)
    .SelectMany(network => network.GetIPProperties().UnicastAddresses).Select(known => known.Address)
    .Where(address => address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(address))
    .DefaultIfEmpty(IPAddress.Loopback);

// A taken port is recognised by the inner exception, whatever wraps it.
// ArgumentOutOfRangeException passes the caller's filter as a kind of ArgumentException; other
// kinds keep their own message.
static string ReasonOf(Exception error, int port) => error switch
{
    { InnerException: AddressInUseException } =>
        $"port {port} is taken, as by a game that's open. Close the game, or name another port with --port.",
    SocketException { SocketErrorCode: SocketError.AccessDenied } => $"port {port} is for administrators. Name one above 1023 with --port.",
    ArgumentOutOfRangeException => $"there's no port {port}. Name one from 1024 to 65535 with --port.",
    _ => error.Message,
};
