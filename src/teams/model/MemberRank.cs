namespace QarthPlatform.Trovan;

/// <summary>In order: a higher rank may do more.</summary>
public enum MemberRank { None, Awaiting, Member, CoLeader, Leader }
