/*
 * Looks the item up with Place, then steps one index; the pairs of methods differ in what happens
 * beyond the ends: an exception, the default or a wrap to the other end.
 */
namespace Zephra;

/// <summary>Finds the next and the previous item in a list.</summary>
public static class ListExtension
{
    public static T NextOf<T>(this IList<T> list, T item)
    {
        int next = list.Place(item) + 1;
        return next < list.Count ? list[next] : throw new ArgumentException("마지막 아이템입니다.");
    }

    public static T PrevOf<T>(this IList<T> list, T item)
    {
        int last = list.Place(item) - 1;
        return last >= 0 ? list[last] : throw new ArgumentException("첫 번째 아이템입니다.");
    }

    /// <summary>
    /// Only a missing neighbour gives the default; an item that isn't in the list still throws.
    /// </summary>
    public static T? NextOrDefault<T>(this IList<T> list, T item) => list.ElementAtOrDefault(list.Place(item) + 1);
    public static T? PrevOrDefault<T>(this IList<T> list, T item) => list.ElementAtOrDefault(list.Place(item) - 1);
    public static T NextOrFirst<T>(this IList<T> list, T item) => list[(list.Place(item) + 1) % list.Count];
    /// <summary>
    /// Adding Count - 1 keeps the index from going negative: with 3 items, index 0 leads to 2.
    /// </summary>
    public static T PrevOrLast<T>(this IList<T> list, T item) => list[(list.Place(item) + list.Count - 1) % list.Count];

    static int Place<T>(this IList<T> list, T item)
    {
        int at = list.IndexOf(item);
        return at >= 0 ? at : throw new ArgumentException("포함된 아이템이 아닙니다.");
    }
}
