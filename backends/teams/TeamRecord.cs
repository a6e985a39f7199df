namespace Zephra.Backends;

/// <summary>A team as it's stored. The properties have the names that games read.</summary>
sealed record TeamRecord(string _id, string name, string country, string description, string type, int requiredLevel,
    IReadOnlyDictionary<string, string> metaData)
{
    /// <summary>Players whom the team has thrown out and won't take back.</summary>
    public string[] blacklist { get; init; } = [];
}
