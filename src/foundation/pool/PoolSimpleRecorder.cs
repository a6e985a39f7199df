namespace Zephra;

/// <summary>
/// Records the lowest and the highest number of instances in use for each item. This takes little memory, however long the game runs.
/// </summary>
public sealed class PoolSimpleRecorder : IPoolRecorder
{
    readonly record struct Record(int Count, int Min, int Max);

    readonly Dictionary<string, Record> records = [];

    public void OnInstantiate(string itemName, InstantiateReason reason) { }
    public void OnGetItem(string itemName) => Add(itemName, 1);
    public void OnAbandon(string itemName) => Add(itemName, -1);
    public void OnClearPool() { }

    void Add(string itemName, int change)
    {
        var last = records.GetValueOrDefault(itemName);
        int count = last.Count + change;
        records[itemName] = new(count, Math.Min(last.Min, count), Math.Max(last.Max, count));
    }

    public void WriteProfile()
    {
        var rows = records.Select(item => $"{item.Key},{item.Value.Min},{item.Value.Max}");
        PoolRecordManager.WriteRecord("pool_simple_profile", string.Join('\n', ["itemName,minTotal,maxTotal", .. rows]));
        PoolRecordManager.WriteSummary(records.Where(item => item.Value.Max > 0).Select(item => new WarmUpInfo(item.Key, item.Value.Max)));
    }
}
