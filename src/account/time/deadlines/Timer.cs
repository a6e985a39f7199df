namespace QarthModule.Utility;

/// <summary>The time that is left until a moment, by this computer's clock.</summary>
public sealed record Timer(DateTime DestTime)
{
    public string DestTimeString => DestTime.ToString("yyyy/MM/dd HH:mm:ss");

    /// <summary>The time that is left. It's negative after the moment.</summary>
    public TimeSpan Span => DestTime - Clock.Now;
    public bool IsDone => Span <= TimeSpan.Zero;

    /// <summary>Hours, minutes and seconds. Whole days are left out.</summary>
    public string Display => DisplayByFormat("{0:d2}:{1:d2}:{2:d2}");

    public string DisplayByFormat(string format) => string.Format(format, Span.Hours, Span.Minutes, Span.Seconds);
}
