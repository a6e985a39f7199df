namespace Zephra;

public static class CollectionExtension
{
    public static bool IsEmpty<T>(this IEnumerable<T> source) => !source.Any();

    /// <summary>Returns the elements in random order. The order changes each time the result is enumerated.</summary>
    public static IEnumerable<T> Shuffle<T>(this IEnumerable<T> source, Random generator) => source.OrderBy(_ => generator.Next());
}
