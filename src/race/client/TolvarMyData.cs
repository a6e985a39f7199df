namespace Zephra;

/// <summary>
/// This computer's record of the player's race. A cleared level counts here at once, before the service has confirmed it. When the player
/// has seen the end of the race, the rewards are stored here until the service knows about that.
/// </summary>
public sealed record TolvarMyData(string groupId, string rankingId, int score = 0, bool isEndSeen = false,
    Dictionary<string, int>? prize = null)
{
    /// <summary>The last score that the service has confirmed.</summary>
    public int lastSubmittedScore { get; init; }

    /// <summary>Creates the record of a player who isn't in a race.</summary>
    public TolvarMyData() : this("", "") { }
}
