using System.Collections.Concurrent;

namespace Zephra.Backends;

/// <summary>
/// Refusing and Closed: the service says "failure" or "maintenance" to everything. Cut: the connection breaks before the request is heard.
/// Lost: it's carried out, and then the connection breaks.
/// </summary>
public enum Fault { None, Slow, Silent, Failing, Lying, Unauthorised, Refusing, Closed, Cut, Lost }

/// <summary>What is wrong with a service on purpose, so that people and tests see how the game takes it.</summary>
public sealed class Faults
{
    readonly ConcurrentDictionary<string, Fault> faults = new();
    int requests, left = int.MaxValue;
    (int Request, Fault Fault) later;

    public double SlowSeconds { get; set; } = 4;

    /// <summary>So many requests meet a fault, and from then on all is well.</summary>
    public int Left { set => left = value; }

    /// <summary>Of one service, or of all for "".</summary>
    public Fault this[string service]
    {
        get => faults.GetValueOrDefault(service, faults.GetValueOrDefault("", Fault.None));
        set => faults[service] = value;
    }

    public void Mend()
    {
        faults.Clear();
        (later, left) = (default, int.MaxValue);
    }

    /// <summary>The so-many-th request from now finds everything broken, and so do all after it.</summary>
    public void Begin(int request, Fault fault) => later = (Volatile.Read(ref requests) + request, fault);

    /// <summary>True where the request is answered with it.</summary>
    internal async Task<bool> Strike(string service, HttpContext http)
    {
        int request = Interlocked.Increment(ref requests);
        if (later is { Fault: not Fault.None } broken && request >= broken.Request) faults[""] = broken.Fault;
        var fault = this[service];
        if (fault != Fault.None && Interlocked.Decrement(ref left) < 0) return false;
        switch (fault)
        {
            case Fault.Slow:
                await Task.Delay(TimeSpan.FromSeconds(SlowSeconds), http.RequestAborted);
                return false;
            case Fault.Silent:
                await Task.Delay(Timeout.Infinite, http.RequestAborted);
                return true;
            case Fault.Failing:
                http.Response.StatusCode = StatusCodes.Status500InternalServerError;
                return true;
            case Fault.Lying:
                await http.Response.WriteAsync("""{"result":"success","rankings":{"<b>":[{"userId":-1,"name":null,"score":99999999999""");
                return true;
            case Fault.Unauthorised:
                await Backend.RefuseKey(http);
                return true;
            case Fault.Refusing or Fault.Closed:
                string result = fault == Fault.Refusing ? "failure" : "maintenance";
                await http.Response.WriteAsync($$"""{"result":"{{result}}","reason":""}""");
                return true;
            case Fault.Cut:
                http.Abort();
                return true;
            case Fault.Lost:
                http.Response.OnStarting(() =>
                {
                    http.Abort();
                    return Task.CompletedTask;
                });
                return false;
            default:
                return false;
        }
    }
}
