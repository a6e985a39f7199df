namespace Zephra;

/// <summary>How hard the levels of a contest are, one after the other: from 1 to 5.</summary>
public sealed record DifficultyPattern(string PatternIndex, int[] Difficulty);
