namespace Zephra.Backends;

/// <summary>
/// An answer that is JSON already. Long ones that are nearly the same for everybody share their parts, instead of being serialized each
/// time.
/// </summary>
sealed record ReadyAnswer(IReadOnlyList<ReadOnlyMemory<byte>> Parts);
