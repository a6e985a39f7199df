namespace QarthPlatform.Trovan;

/// <summary>The ranks that a player can have in a team. A higher rank has more rights.</summary>
public enum MemberRank { None, Awaiting, Member, CoLeader, Leader }
