using System.Collections.Immutable;

namespace QarthPlatform.Trovan;

/// The level is an index, the crown a round of the golden cup, the help count hearts given.
public sealed record TeamMember(string UserId, string UserName, int Level, int Crown, int HelpCount, string TeamId, MemberRank Rank)
{
    /// Closed teams that haven't answered yet.
    public IReadOnlyList<string> PendingTeamList { get; init; } = [];

    public ImmutableDictionary<string, string> MetaData { get; init; } = ImmutableDictionary<string, string>.Empty;
}
