namespace QarthPlatform.Trovan;

/// The player as his team sees him.
public sealed record User(string Name, string UId, string TeamId, MemberRank Rank, int Level, int Crown, int HelpCount, string Locale);
