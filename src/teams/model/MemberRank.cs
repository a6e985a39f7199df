namespace QarthPlatform.Trovan;

/// In order: a higher rank may do more.
public enum MemberRank { None, Awaiting, Member, CoLeader, Leader }
