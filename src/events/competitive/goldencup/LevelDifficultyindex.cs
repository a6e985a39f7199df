namespace Zephra;

/// <summary>The difficulty of a main level, from 1 to 5. `Levelindex` is the level's number, from 1.</summary>
public sealed record LevelDifficultyindex(int Levelindex, int DifficultyIndex);
