namespace Zephra;

/// <summary>How hard a main level is, from 1 to 5. Levelindex is its number, from 1.</summary>
public sealed record LevelDifficultyindex(int Levelindex, int DifficultyIndex);
