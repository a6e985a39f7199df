namespace QarthPlatform.Trovan;

/// <summary>The player, as seen by the team.</summary>
public sealed record User(string Name, string UId, string TeamId, MemberRank Rank, int Level, int Crown, int HelpCount, string Locale);
