namespace Zephra;

public enum LevelFaultKind { Other, OverLife, Unmovable, NoKey }

/// <summary>What is wrong with a level, and in which cell, where it's only one.</summary>
public sealed record LevelFault(string Text, LevelFaultKind Kind = LevelFaultKind.Other, int Cell = -1);
