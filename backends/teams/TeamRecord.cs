namespace Zephra.Backends;

/// <summary>A team as it's kept, under the names in which games read it.</summary>
sealed record TeamRecord(string _id, string name, string country, string description, string type, int requiredLevel,
    IReadOnlyDictionary<string, string> metaData)
{
    /// <summary>Players whom the team has thrown out and won't take back.</summary>
    public string[] blacklist { get; init; } = [];
}
