using System.Collections.Immutable;

namespace QarthPlatform.Trovan;

/// <summary>
/// A member of a team. The level counts from 0, the crown is a round of the golden cup, and the help count the number of hearts that the
/// member has sent.
/// </summary>
public sealed record TeamMember(string UserId, string UserName, int Level, int Crown, int HelpCount, string TeamId, MemberRank Rank)
{
    /// <summary>Closed teams that this player has asked to join, and that haven't answered yet.</summary>
    public IReadOnlyList<string> PendingTeamList { get; init; } = [];

    public ImmutableDictionary<string, string> MetaData { get; init; } = ImmutableDictionary<string, string>.Empty;
}
