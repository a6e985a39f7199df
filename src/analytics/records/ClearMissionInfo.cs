namespace Zephra;

/// <summary>What a level asks for, and how much of it there was at some moment.</summary>
public sealed record ClearMissionInfo(string Name, int Count);
