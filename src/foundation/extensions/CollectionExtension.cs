namespace Zephra;

public static class CollectionExtension
{
    public static bool IsEmpty<T>(this IEnumerable<T> source) => !source.Any();

    /// <summary>In an order drawn from the generator, anew each time it is walked through.</summary>
    public static IEnumerable<T> Shuffle<T>(this IEnumerable<T> source, Random generator) => source.OrderBy(_ => generator.Next());
}
