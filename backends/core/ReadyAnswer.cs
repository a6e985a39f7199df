namespace Zephra.Backends;

/// <summary>
/// An answer whose JSON is written already. Long answers that are nearly the same for everybody share their parts, instead of being
/// serialized for each player.
/// </summary>
sealed record ReadyAnswer(IReadOnlyList<ReadOnlyMemory<byte>> Parts);
