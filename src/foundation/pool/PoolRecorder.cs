namespace Zephra;

/// Notes how many of each item were in use and free. When the program ends it writes that down as a table, and beside it the warm-up
/// counts that follow from it, ready for KzPoolSetting.json.
public sealed class PoolRecorder : IPoolRecorder
{
    const string SummaryPrefix = "pool_warmup_info";

    readonly record struct Record(DateTime Date, string ItemName, int ActiveCount, int InactiveCount);

    readonly List<Record> records = [];
    readonly Dictionary<string, Record> latest = new(StringComparer.OrdinalIgnoreCase);

    public void OnInstantiate(string itemName, InstantiateReason reason) => Add(itemName, 0, 1);
    public void OnGetItem(string itemName) => Add(itemName, 1, -1);
    public void OnAbandon(string itemName) => Add(itemName, -1, 1);

    public void OnClearPool()
    {
        foreach (var (itemName, last) in latest.ToArray()) Add(itemName, -last.ActiveCount, -last.InactiveCount);
    }

    void Add(string itemName, int active, int inactive)
    {
        var last = latest.GetValueOrDefault(itemName);
        records.Add(latest[itemName] = new(Clock.Now, itemName, last.ActiveCount + active, last.InactiveCount + inactive));
    }

    public void WriteProfile()
    {
        var rows = records.Select(r => $"{r.Date:HH:mm:ss},{r.ItemName},{r.ActiveCount},{r.InactiveCount}");
        WriteRecord("pool_deep_profile", "csv", string.Join('\n', ["date,itemName,activeCount,inactiveCount", .. rows]));
        var summary = records.GroupBy(r => r.ItemName, StringComparer.OrdinalIgnoreCase)
            .Select(item => new WarmUpInfo(item.Key, item.Max(r => r.ActiveCount + r.InactiveCount)));
        WriteSummary(summary);
    }

    internal static void WriteSummary(IEnumerable<WarmUpInfo> infos) => WriteRecord(SummaryPrefix, "json", Json.Compact.Write(infos));

    /// The last one of today, for Pool.WarmUpByRecordAsync; none where nobody has recorded.
    public static WarmUpInfo[] ReadLatestSummary()
    {
        string first = PathOf(SummaryPrefix), latest = "";
        for (int i = 0; File.Exists(Numbered(first, i, "json")); i++) latest = Numbered(first, i, "json");
        return latest == "" ? [] : Json.Compact.Read<WarmUpInfo[]>(File.ReadAllText(latest)) ?? [];
    }

    /// Leaves earlier files of the day as they are.
    internal static void WriteRecord(string prefix, string extension, string content)
    {
        string path = PathOf(prefix);
        int free = 0;
        while (File.Exists(Numbered(path, free, extension))) free++;
        SafeFile.Write(Numbered(path, free, extension), content);
    }

    static string PathOf(string prefix) => Path.Combine(Folders.Data, $"{prefix}_{Clock.Now:yyyyMMdd}");

    static string Numbered(string path, int index, string extension) => index == 0 ? $"{path}.{extension}" : $"{path}_{index}.{extension}";
}
