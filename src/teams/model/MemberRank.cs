namespace QarthPlatform.Trovan;

/// Comparable: who is higher may do more.
public enum MemberRank { None, Awaiting, Member, CoLeader, Leader }
