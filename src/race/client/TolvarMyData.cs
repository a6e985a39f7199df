namespace Zephra;

/// <summary>
/// This computer's record of the player's race. It counts his levels before the service does. When he has seen the end, his rewards wait
/// here until the service knows that.
/// </summary>
public sealed record TolvarMyData(string groupId, string rankingId, int score = 0, bool isEndSeen = false,
    Dictionary<string, int>? prize = null)
{
    /// <summary>The last score that the service has confirmed.</summary>
    public int lastSubmittedScore { get; init; }

    /// <summary>For a player who isn't in a race.</summary>
    public TolvarMyData() : this("", "") { }
}
