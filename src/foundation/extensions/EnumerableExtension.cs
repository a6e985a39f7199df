namespace Zephra;

public static class EnumerableExtension
{
    /// <summary>Whether all elements of the other sequence are in this one.</summary>
    public static bool ContainsRange<T>(this IEnumerable<T> target, IEnumerable<T> other) => other.All(target.Contains);
    public static bool IsSubsetOf<T>(this IEnumerable<T> target, IEnumerable<T> other) => other.ContainsRange(target);

    public static void ForEach<T>(this IEnumerable<T> source, Action<T> action)
    {
        foreach (var element in source) action(element);
    }

    public static string Join<T>(this IEnumerable<T> source, string separator) => string.Join(separator, source);

    public static T PickRandom<T>(this IReadOnlyCollection<T>? source) =>
        source is { Count: > 0 } ? source.ElementAt(Random.Shared.Next(source.Count))
            : throw new ArgumentException("리스트가 null이거나 인자가 없습니다.");

    public static T? PickRandomOrDefault<T>(this IReadOnlyCollection<T>? source) =>
        source is { Count: > 0 } ? source.PickRandom() : default;

    /// <summary>Repeats the sequence without an end.</summary>
    public static IEnumerable<T> RepeatInfinitely<T>(this IEnumerable<T> source)
    {
        while (true)
            foreach (var element in source) yield return element;
    }

    /// <summary>Repeats the sequence for as long as the validator returns true. The validator is called before each element.</summary>
    public static IEnumerable<T> RepeatWhile<T>(this IEnumerable<T> source, Func<bool> validator) =>
        source.RepeatInfinitely().TakeWhile(_ => validator());

    public static IEnumerable<T> RepeatUntil<T>(this IEnumerable<T> source, Func<bool> validator) => source.RepeatWhile(() => !validator());
}
