namespace QarthModule.Utility;

/// <summary>What is left until a moment, by this computer's clock.</summary>
public sealed record Timer(DateTime DestTime)
{
    /// <summary>As the player's country writes it.</summary>
    public string DestTimeString => DestTime.ToString("yyyy/MM/dd HH:mm:ss");

    /// <summary>Below zero once it's done.</summary>
    public TimeSpan Span => DestTime - Clock.Now;
    public bool IsDone => Span <= TimeSpan.Zero;

    /// <summary>Hours, minutes and seconds; a screen that counts down days writes them itself.</summary>
    public string Display => DisplayByFormat("{0:d2}:{1:d2}:{2:d2}");

    public string DisplayByFormat(string format) => string.Format(format, Span.Hours, Span.Minutes, Span.Seconds);
}
