namespace Zephra.Backends;

/// <summary>
/// The one clock of all services: the computer's. Developers can move it and make it run faster, so that a week's league is over in two
/// minutes.
/// </summary>
public sealed class ServiceClock
{
    /// <summary>The game was first published after this time: a computer's clock that shows an earlier one is wrong.</summary>
    public static readonly DateTime Earliest = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    sealed record Course(DateTime From, DateTime Since, double Speed);

    volatile Course course = new(Earliest, Earliest, 1);

    public DateTime UtcNow
    {
        get
        {
            var now = course; // another thread may replace it in the meantime
            return now.From + (DateTime.UtcNow - now.Since) * now.Speed;
        }
    }

    public bool IsPlausible => UtcNow >= Earliest;

    /// <summary>The number of seconds by which this clock advances in a real second.</summary>
    public double Speed => course.Speed;

    public void Set(DateTime utcNow, double speed = 1) => course = new(utcNow, DateTime.UtcNow, speed);
}
