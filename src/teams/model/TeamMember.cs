using System.Collections.Immutable;

namespace QarthPlatform.Trovan;

/// <summary>The level is an index, the crown a round of the golden cup, the help count hearts given.</summary>
public sealed record TeamMember(string UserId, string UserName, int Level, int Crown, int HelpCount, string TeamId, MemberRank Rank)
{
    /// <summary>Closed teams that haven't answered yet.</summary>
    public IReadOnlyList<string> PendingTeamList { get; init; } = [];

    public ImmutableDictionary<string, string> MetaData { get; init; } = ImmutableDictionary<string, string>.Empty;
}
