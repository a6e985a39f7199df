namespace Zephra;

public enum LevelFaultKind { Other, OverLife, Unmovable, NoKey }

/// What is wrong with a level, and in which cell, where it's only one.
public sealed record LevelFault(string Text, LevelFaultKind Kind = LevelFaultKind.Other, int Cell = -1);
