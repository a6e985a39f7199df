using System.Collections.Immutable;

namespace QarthPlatform.Trovan;

/// <summary>
/// A team. Without an id it stands for no team. The members are only known if the team was loaded by itself, not in a list.
/// </summary>
public sealed record Team(string UId, string Name)
{
    public static readonly Team None = new("", "");

    public int BadgeIndex { get; init; }
    public string Description { get; init; } = "";

    /// <summary>The founder's country.</summary>
    public string Country { get; init; } = "";

    /// <summary>The level that a player needs to join.</summary>
    public int MinLevel { get; init; }

    /// <summary>Whether a leader or co-leader has to accept players who want to join.</summary>
    public bool IsClosed { get; init; }

    public int MaxMemberCount { get; init; }
    public int CurrentMemberCount { get; init; }

    /// <summary>The members by their user ids.</summary>
    public ImmutableDictionary<string, TeamMember> Members { get; init; } = ImmutableDictionary<string, TeamMember>.Empty;

    /// <summary>Players who were removed and can't join again.</summary>
    public IReadOnlyList<string> BlackList { get; init; } = [];

    public ImmutableDictionary<string, string> MetaData { get; init; } = ImmutableDictionary<string, string>.Empty;

    /// <summary>The sum of the members' levels, counted from 1.</summary>
    public int Score => Members.Values.Sum(member => member.Level + 1);

    public MemberRank RankOf(string userId) => Members.TryGetValue(userId, out var member) ? member.Rank : MemberRank.None;
}
