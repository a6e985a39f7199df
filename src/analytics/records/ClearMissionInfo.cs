namespace Zephra;

/// What a level asks for, and how much of it there was at some moment.
public sealed record ClearMissionInfo(string Name, int Count);
