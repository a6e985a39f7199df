namespace Zephra;

/// <summary>The difficulties of the golden cup's levels, from 1 to 5, in the order in which they're played.</summary>
public sealed record DifficultyPattern(string PatternIndex, int[] Difficulty);
