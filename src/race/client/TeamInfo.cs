using Newtonsoft.Json.Linq;

namespace QarthPlatform.Tolvar;

/// <summary>A racer's team. The team badge is -1 if the service doesn't send it.</summary>
public sealed record TeamInfo(string teamId, string teamName, int teamBadge)
{
    /// <summary>Reads a racer's team from an answer of the service. Returns null for a racer without a team.</summary>
    internal static TeamInfo? Read(JToken? told) => told is JObject team
        ? new($"{team["teamId"]}", $"{team["teamName"]}", int.TryParse($"{team["metaData"]?["badgeIndex"]}", out int badge) ? badge : -1)
        : null;
}
