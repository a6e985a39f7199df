namespace Zephra;

public enum UpdatePriority { NearlyNoNeed, Minor, Flexible, Recommended, StronglyRecommended, MustImmediately }

/// <summary>A version that the studio wants players to have, and its message about it.</summary>
public sealed record VersionSuggestion(string? semanticVersion, int versionCode, int updatePriority, string? message)
{
    /// <summary>The suggested version. Throws if its name can't be parsed.</summary>
    public QarthVersion TargetVersion => new(semanticVersion, versionCode);

    public UpdatePriority UpdatePriority => (UpdatePriority)Math.Clamp(updatePriority, 0, (int)UpdatePriority.MustImmediately);
}
