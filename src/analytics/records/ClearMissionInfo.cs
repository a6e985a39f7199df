namespace Zephra;

/// <summary>A goal of a level and its count at some moment.</summary>
public sealed record ClearMissionInfo(string Name, int Count);
