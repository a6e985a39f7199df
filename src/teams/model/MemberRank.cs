namespace QarthPlatform.Trovan;

/// <summary>Sorted: a higher rank has more rights.</summary>
public enum MemberRank { None, Awaiting, Member, CoLeader, Leader }
