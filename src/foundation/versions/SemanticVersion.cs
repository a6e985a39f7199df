/*
 * Parses the first three dotted numbers found in a text and keeps them beside the full text.
 * Comparison, equality and hash code use the numbers alone, while ToString returns the text
 * unchanged.
 */
using System.Text.RegularExpressions;

namespace Zephra;

/// <summary>A version's name, of which only the first three numbers count in comparisons.</summary>
public readonly partial record struct SemanticVersion : IComparable<SemanticVersion>
{
    readonly (int Major, int Minor, int Patch) numbers;

    public SemanticVersion(string versionString)
    {
        if (versionString == null) throw new ArgumentNullException(null, "Version string cannot be null!!");
        // The pattern isn't anchored, so text around the numbers is accepted: "v1.2.3-beta" yields
        // 1, 2 and 3. A number too large for an int makes the parsing below throw an
        // OverflowException.
        var found = Numbers.Match(versionString);
        if (!found.Success) throw new InvalidCastException($"Version string is not semVer format! {versionString}");
        int Number(int group) => int.Parse(found.Groups[group].ValueSpan);
        numbers = (Number(1), Number(2), Number(3));
        VersionString = versionString;
    }

    [GeneratedRegex(@"([0-9]+)\.([0-9]+)\.([0-9]+)")] static partial Regex Numbers { get; }

    public string VersionString { get; }
    public int Major => numbers.Major;
    public int Minor => numbers.Minor;
    public int Patch => numbers.Patch;

    /// <summary>
    /// Compares major, then minor, then patch as numbers, so 1.10.0 is above 1.9.9.
    /// </summary>
    public int CompareTo(SemanticVersion other) => numbers.CompareTo(other.numbers);
    /// <summary>
    /// Replaces the record's own equality, which would include VersionString. GetHashCode has to
    /// use the same numbers, or equal versions would be missed in hash tables.
    /// </summary>
    public bool Equals(SemanticVersion other) => numbers == other.numbers;
    public override int GetHashCode() => numbers.GetHashCode();
    public override string ToString() => VersionString;

    public static bool operator <(SemanticVersion a, SemanticVersion b) => a.CompareTo(b) < 0;
    public static bool operator >(SemanticVersion a, SemanticVersion b) => a.CompareTo(b) > 0;
    public static bool operator <=(SemanticVersion a, SemanticVersion b) => a.CompareTo(b) <= 0;
    public static bool operator >=(SemanticVersion a, SemanticVersion b) => a.CompareTo(b) >= 0;
}
