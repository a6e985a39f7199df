using System.Collections.Immutable;

namespace QarthPlatform.Trovan;

/// Without an id it stands for none. Its members are known where it was read by itself, not from a list.
public sealed record Team(string UId, string Name)
{
    public static readonly Team None = new("", "");

    public int BadgeIndex { get; init; }
    public string Description { get; init; } = "";

    /// The founder's country.
    public string Country { get; init; } = "";

    /// The level that a player needs to join.
    public int MinLevel { get; init; }

    /// A leader has to let players in.
    public bool IsClosed { get; init; }

    public int MaxMemberCount { get; init; }
    public int CurrentMemberCount { get; init; }

    /// By their user ids.
    public ImmutableDictionary<string, TeamMember> Members { get; init; } = ImmutableDictionary<string, TeamMember>.Empty;

    /// Players whom the team doesn't take back.
    public IReadOnlyList<string> BlackList { get; init; } = [];

    public ImmutableDictionary<string, string> MetaData { get; init; } = ImmutableDictionary<string, string>.Empty;

    /// The sum of the members' levels as players count them, from 1.
    public int Score => Members.Values.Sum(member => member.Level + 1);

    public MemberRank RankOf(string userId) => Members.TryGetValue(userId, out var member) ? member.Rank : MemberRank.None;
}
