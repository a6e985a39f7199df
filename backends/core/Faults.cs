using System.Collections.Concurrent;

namespace Zephra.Backends;

public enum Fault
{
    None,
    Slow, // answers after Faults.SlowSeconds
    Silent, // never answers
    Failing, // answers with status 500
    Lying, // answers with broken JSON full of impossible values
    Unauthorised, // answers with status 401
    Refusing, // answers with the result "failure"
    Closed, // answers with the result "maintenance"
    Cut, // closes the connection before the request is carried out
    Lost, // closes the connection after the request was carried out, so that the answer is lost
}

/// <summary>Makes services fail on purpose, so that people and tests see how the game copes.</summary>
public sealed class Faults
{
    readonly ConcurrentDictionary<string, Fault> faults = new();
    int requests, left = int.MaxValue;

    /// <summary>The fault that begins with a later request, and the number of that request since the start.</summary>
    (int Request, Fault Fault) later;

    public double SlowSeconds { get; set; } = 4;

    /// <summary>The number of requests that still meet a fault; all later ones are answered as usual.</summary>
    public int Left { set => left = value; }

    /// <summary>The fault of a service. The fault of "" is for all services that have none of their own.</summary>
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

    /// <summary>Breaks all services that have no fault of their own, from the given request on: 1 is the next one.</summary>
    public void Begin(int request, Fault fault) => later = (Volatile.Read(ref requests) + request, fault);

    /// <summary>Applies the service's fault to a request. Returns false if the service still has to answer the request.</summary>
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
