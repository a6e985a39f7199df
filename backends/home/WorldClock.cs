using Zephra.Engine;

namespace Zephra.Backends;

/// The one clock of all services. Developers move it and let it run faster, so that a week's league is over in two minutes.
public sealed class WorldClock
{
    sealed record Course(DateTime From, double Since, double Speed);

    volatile Course course = new(DateTime.UtcNow, Uptime.Seconds, 1);

    public DateTime UtcNow => course is var now ? now.From.AddSeconds((Uptime.Seconds - now.Since) * now.Speed) : default;

    /// Seconds of the world in a second.
    public double Speed => course.Speed;

    public void Set(DateTime utcNow, double speed = 1) => course = new(utcNow, Uptime.Seconds, speed);
}
