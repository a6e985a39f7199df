namespace Zephra;

public enum UpdatePriority { NearlyNoNeed, Minor, Flexible, Recommended, StronglyRecommended, MustImmediately }

/// <summary>A version that the makers want players to have, and what they say about it.</summary>
public sealed record VersionSuggestion(string? semanticVersion, int versionCode, int updatePriority, string? message)
{
    /// <summary>Fails where the version's name is none.</summary>
    public QarthVersion TargetVersion => new(semanticVersion, versionCode);

    public UpdatePriority UpdatePriority => (UpdatePriority)Math.Clamp(updatePriority, 0, (int)UpdatePriority.MustImmediately);
}
