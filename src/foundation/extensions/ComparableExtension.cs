/*
 * Limits values through CompareTo alone; Max and Min are built by folding the clamps over their
 * arguments.
 */
namespace Zephra;

public static class ComparableExtension
{
    /// <summary>
    /// Tests min first and doesn't check that min is below max: 1.Clamp(5, 3) gives 5.
    /// </summary>
    public static T Clamp<T>(this T value, T min, T max) where T : IComparable<T> => value.CompareTo(min) < 0 ? min : value.ClampMax(max);
    public static T ClampMin<T>(this T value, T min) where T : IComparable<T> => value.CompareTo(min) < 0 ? min : value;
    public static T ClampMax<T>(this T value, T max) where T : IComparable<T> => value.CompareTo(max) > 0 ? max : value;

    /// <summary>Whether a value is in a range. Min and max belong to the range.</summary>
    public static bool IsIn<T>(this T value, T min, T max) where T : IComparable<T> =>
        value.CompareTo(min) >= 0 && value.CompareTo(max) <= 0;

    /// <summary>
    /// Raises the value to each argument in turn: 3.Max(5, 4) goes 3, 5, 5. Without arguments the
    /// value itself comes back.
    /// </summary>
    public static T Max<T>(this T value, params IEnumerable<T> others) where T : IComparable<T> => others.Aggregate(value, ClampMin);
    public static T Min<T>(this T value, params IEnumerable<T> others) where T : IComparable<T> => others.Aggregate(value, ClampMax);
}
