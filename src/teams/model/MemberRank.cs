namespace QarthPlatform.Trovan;

/// <summary>A player's ranks in a team. A higher rank has more rights.</summary>
public enum MemberRank { None, Awaiting, Member, CoLeader, Leader }
