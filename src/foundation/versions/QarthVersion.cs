/*
 * Orders game versions that may know only a name, only a build number, or both. The constructor
 * demands at least one of them and parses the name through SemanticVersion, whose exception passes
 * through for a malformed name. All four operators rest on CompareTo, so they throw as it does
 * when two versions share no part.
 */
namespace Zephra;

/// <summary>
/// A version of the game: its name, its build number or both. Build numbers are compared first, then names, if both versions have them.
/// </summary>
public readonly record struct QarthVersion : IComparable<QarthVersion>
{
    public QarthVersion(string? versionName, int? versionCode = null)
    {
        if (versionName == null && versionCode == null) throw new ArgumentException("Both cannot be null!");
        SemanticVersion = versionName == null ? null : new SemanticVersion(versionName);
        VersionCode = versionCode;
    }

    public QarthVersion(int versionCode) : this(null, versionCode) { }

    public SemanticVersion? SemanticVersion { get; }
    public int? VersionCode { get; }

    public bool HasSemanticVersion => SemanticVersion != null;
    public bool HasVersionCode => VersionCode != null;

    /// <summary>
    /// Each part is compared only if both sides have it. For 1.2.0 with build 5 against 1.3.0 with
    /// build 4, names give -1 and codes 1, so the result is 1; with equal builds the names decide.
    /// A result of 0 doesn't imply ==: 1.2.0 without a build compares as 0 to 1.2.0 with build 5.
    /// </summary>
    public int CompareTo(QarthVersion other)
    {
        if (this == other) return 0;
        int? names = SemanticVersion is { } name && other.SemanticVersion is { } otherName ? name.CompareTo(otherName) : null;
        int? codes = VersionCode is { } code && other.VersionCode is { } otherCode ? code.CompareTo(otherCode) : null;
        if (names != null && codes is null or 0) return names.Value;
        if (codes != null) return codes.Value;
        if (this == default || other == default) return 0; // an unknown version is neither newer nor older
        throw new InvalidOperationException("The SemVer and the Code are not comparable!");
    }

    public override string ToString() => (SemanticVersion, VersionCode) switch
    {
        ({ } name, { } code) => $"Version: {name}, BundleVersionCode: {code}",
        var (name, code) => $"{name}{code}",
    };

    public static bool operator <(QarthVersion a, QarthVersion b) => a.CompareTo(b) < 0;
    public static bool operator >(QarthVersion a, QarthVersion b) => a.CompareTo(b) > 0;
    public static bool operator <=(QarthVersion a, QarthVersion b) => a.CompareTo(b) <= 0;
    public static bool operator >=(QarthVersion a, QarthVersion b) => a.CompareTo(b) >= 0;
}
