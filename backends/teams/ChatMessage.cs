namespace Zephra.Backends;

/// <summary>
/// An entry of a team's chat as games read it. Types: n written by a member, s what happened, j somebody wants to join, h hearts are asked
/// for, e only that something about the team has changed.
/// </summary>
sealed record ChatMessage(string _id, string teamId, string type, string userId, string userName, string context, DateTime createdAt)
{
    /// <summary>The members who have given a heart.</summary>
    public string[] senders { get; init; } = [];
}
