namespace Zephra;

/// <summary>
/// What this computer knows of the player's race: it counts his levels before the service does. Once he has seen the end, his prize waits
/// here until the service has heard it.
/// </summary>
public sealed record TolvarMyData(string groupId, string rankingId, int score = 0, bool isEndSeen = false,
    Dictionary<string, int>? prize = null)
{
    /// <summary>The score that the service has told last.</summary>
    public int lastSubmittedScore { get; init; }

    /// <summary>For a player who is in no race.</summary>
    public TolvarMyData() : this("", "") { }
}
