namespace Zephra.Backends;

/// <summary>
/// Lets developers and tests move the services' clock and break services. On shared services, requests need the key from the file
/// developer.key in the header apiKey.
/// <code>
/// POST /developer/clock  {"utcNow": "2026-12-24T18:00:00Z", "speed": 5000}
/// POST /developer/fault  {"service": "race", "fault": "Slow"}
/// </code>
/// </summary>
sealed class Developer : Service
{
    sealed record ClockRequest(DateTime? utcNow, double? speed)
    {
        public ClockRequest() : this(null, null) { }
    }

    sealed record FaultRequest(string service, string fault)
    {
        public FaultRequest() : this("", "") { }
    }

    public Developer(Backend backend) : base(backend, "developer")
    {
        OnDeveloper<ClockRequest>("/clock", request =>
        {
            Backend.Clock.Set(request.utcNow?.ToUniversalTime() ?? UtcNow, Math.Clamp(request.speed ?? Backend.Clock.Speed, 0, 1_000_000));
            return new { utcNow = UtcNow, speed = Backend.Clock.Speed };
        });
        OnDeveloperCommand<FaultRequest>("/fault", request =>
        {
            if (!Enum.TryParse(request.fault, ignoreCase: true, out Fault fault))
                throw new Refusal($"Faults are {string.Join(", ", Enum.GetNames<Fault>())}");
            Backend.Faults[request.service] = fault;
        });
    }
}
