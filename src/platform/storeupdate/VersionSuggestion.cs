namespace Zephra;

public enum UpdatePriority { NearlyNoNeed, Minor, Flexible, Recommended, StronglyRecommended, MustImmediately }

/// A version that the makers want players to have, and what they say about it.
public sealed record VersionSuggestion(string? semanticVersion, int versionCode, int updatePriority, string? message)
{
    /// Fails where the version's name is none.
    public QarthVersion TargetVersion => new(semanticVersion, versionCode);

    public UpdatePriority UpdatePriority => (UpdatePriority)Math.Clamp(updatePriority, 0, (int)UpdatePriority.MustImmediately);
}
