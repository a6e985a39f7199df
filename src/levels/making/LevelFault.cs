namespace Zephra;

public enum LevelFaultKind { Other, OverLife, Unmovable, NoKey }

/// <summary>A fault of a level, with the index of its cell if it's in a single one.</summary>
public sealed record LevelFault(string Text, LevelFaultKind Kind = LevelFaultKind.Other, int Cell = -1);
