namespace Zephra.Backends;

/// A team as it's kept, under the names in which games read it.
sealed record TeamRecord(string _id, string name, string country, string description, string type, int requiredLevel,
    IReadOnlyDictionary<string, string> metaData)
{
    /// Nobody of them gets in again.
    public string[] blacklist { get; init; } = [];
}
