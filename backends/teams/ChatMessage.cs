namespace Zephra.Backends;

/// <summary>An entry of a team's chat. Its type is one of the constants. The properties have the names that games read.</summary>
sealed record ChatMessage(string _id, string teamId, string type, string userId, string userName, string context, DateTime createdAt)
{
    public const string Normal = "n"; // by a member
    public const string Notice = "s"; // tells what has happened in the team
    public const string JoinRequest = "j";
    public const string HeartRequest = "h";
    public const string TeamChanged = "e"; // never shown: it makes games load the team again

    /// <summary>The members who have given a heart.</summary>
    public string[] senders { get; init; } = [];
}
