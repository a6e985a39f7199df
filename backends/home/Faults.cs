using System.Collections.Concurrent;

namespace Zephra.Backends;

public enum Fault { None, Slow, Silent, Failing, Lying, Unauthorised }

/// What is wrong with a service on purpose, so that people and tests see how the game takes it.
public sealed class Faults
{
    const double SlowSeconds = 4;

    readonly ConcurrentDictionary<string, Fault> faults = new();

    /// Of one service, or of all for "".
    public Fault this[string service]
    {
        get => faults.GetValueOrDefault(service, faults.GetValueOrDefault("", Fault.None));
        set => faults[service] = value;
    }

    public void Mend() => faults.Clear();

    /// True where the request is answered with it.
    internal async Task<bool> Strike(string service, HttpContext http)
    {
        switch (this[service])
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
            default:
                return false;
        }
    }
}
