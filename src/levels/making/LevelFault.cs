namespace Zephra;

public enum LevelFaultKind { Other, OverLife, Unmovable, NoKey }

/// <summary>A fault of a level. `Cell` is the index of the cell that has the fault, or -1 if the fault isn't in a single cell.</summary>
public sealed record LevelFault(string Text, LevelFaultKind Kind = LevelFaultKind.Other, int Cell = -1);
