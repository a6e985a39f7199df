using System.CommandLine;
using System.Net;
using System.Runtime.InteropServices;
using Microsoft.AspNetCore.Connections;
using Zephra.Backends;
using Zephra.Engine;

Option<int> port = new("--port") { Description = "Where games find it", DefaultValueFactory = _ => Backend.UsualPort };
Option<string> data = new("--data")
{
    Description = "Where it keeps what it knows", DefaultValueFactory = _ => Path.Combine(Folders.Data, "shared services"),
};
Option<bool> all = new("--everybody") { Description = "Answer other machines, too" };
var command = new RootCommand("The services that the game talks to, for several games or machines.") { port, data, all };
command.SetAction(async (options, _) =>
{
    try
    {
        var reach = options.GetValue(all) ? IPAddress.Any : null;
        await using var home = await Backend.Start(options.GetValue(data)!, options.GetValue(port), reach);
        Console.WriteLine($"Zephra's services are at {home.Address}: {string.Join(", ", home.Names)}");
        Console.WriteLine($"Games started with ZEPHRA_SERVICES={home.Address} meet there");
        var ended = new TaskCompletionSource();
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        await ended.Task;
        return 0;

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            ended.TrySetResult();
        }
    }
    catch (IOException e)
    {
        Console.Error.WriteLine($"The services can't start: {(e.InnerException is not AddressInUseException ? e.Message
            : $"port {options.GetValue(port)} is taken, as by a game that's open. Close the game, or name another port with --port.")}");
        return 1;
    }
});
return await command.Parse(args).InvokeAsync();
