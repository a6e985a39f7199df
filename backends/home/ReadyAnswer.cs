namespace Zephra.Backends;

/// <summary>
/// An answer that is JSON already: the parts of a long one that many get nearly alike needn't be written for each of them.
/// </summary>
sealed record ReadyAnswer(IReadOnlyList<ReadOnlyMemory<byte>> Parts);
