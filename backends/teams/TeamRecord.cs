namespace Zephra.Backends;

/// A team as it's kept, under the names in which games read it.
sealed record TeamRecord(string _id, string name, string country, string description, string type, int requiredLevel,
    IReadOnlyDictionary<string, string> metaData)
{
    /// Players whom the team has thrown out and won't take back.
    public string[] blacklist { get; init; } = [];
}
