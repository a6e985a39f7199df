/*
 * Pairs a number with a name; equality, order and hash rest on the number alone, and the name only
 * serves for display.
 */
namespace Zephra;

/// <summary>An enumeration to which other modules can add members. Two members are equal if their numbers are.</summary>
public class EnumAlt<T>(int val, string name) : IEquatable<EnumAlt<T>>, IEquatable<int>, IComparable where T : EnumAlt<T>
{
    public int Val { get; } = val;
    public string Name { get; } = name;

    public bool Equals(EnumAlt<T>? other) => other is not null && Val == other.Val;
    public bool Equals(int other) => Val == other;
    public override bool Equals(object? other) => other is not null && Val == ValOf(other);
    public int CompareTo(object? other) => Val.CompareTo(ValOf(other));
    public override int GetHashCode() => Val;
    public override string ToString() => Name;

    /// <summary>
    /// Takes a member of the same T or a plain int. Anything else throws, so CompareTo(null) does
    /// too.
    /// </summary>
    static int ValOf(object? other) => other switch
    {
        EnumAlt<T> kind => kind.Val,
        int number => number,
        _ => throw new ArgumentException($"{other ?? "nothing"} is no {typeof(T).Name}"),
    };

    /// <summary>
    /// Two nulls are equal, and null differs from every member, since a?.Val is then null.
    /// </summary>
    public static bool operator ==(EnumAlt<T>? a, EnumAlt<T>? b) => a?.Val == b?.Val;
    public static bool operator !=(EnumAlt<T>? a, EnumAlt<T>? b) => !(a == b);
    public static bool operator ==(EnumAlt<T> a, int b) => a.Val == b;
    public static bool operator !=(EnumAlt<T> a, int b) => a.Val != b;
    public static explicit operator int(EnumAlt<T> kind) => kind.Val;
    /// <summary>
    /// Creates a new object without the declared member's name; it equals that member by number but
    /// isn't a T.
    /// </summary>
    public static explicit operator EnumAlt<T>(int val) => new(val, "");
}
