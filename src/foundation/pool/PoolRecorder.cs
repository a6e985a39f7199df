/*
 * Turns the pool's events into running counts for each item and adds a row at every change. The
 * rows become the table, and each item's peak becomes its warm-up count.
 */
namespace Zephra;

/// <summary>
/// Records how many instances of each item were in use and free. <see cref="WriteProfile"/> writes a table of these numbers, and the
/// warm-up counts for KzPoolSetting.json.
/// </summary>
public sealed class PoolRecorder : IPoolRecorder
{
    readonly record struct Record(DateTime Date, string ItemName, int ActiveCount, int InactiveCount);

    readonly List<Record> records = [];
    readonly Dictionary<string, Record> latest = [];

    public void OnInstantiate(string itemName, InstantiateReason reason) => Add(itemName, 0, 1);

    public void OnGetItem(string itemName)
    {
        // The pool reports a new instance as free before it's taken, so the count is above zero
        // even when nothing was free.
        Debugger.Assert(latest.GetValueOrDefault(itemName).InactiveCount > 0, $"IsPrepared 상태의 아이템이 없습니다! {itemName}");
        Add(itemName, 1, -1);
    }

    public void OnAbandon(string itemName) => Add(itemName, -1, 1);

    public void OnClearPool()
    {
        // Loops over a copy because Add writes to the dictionary. Each item gets a closing row
        // with 0 and 0.
        foreach (var (itemName, last) in latest.ToArray()) Add(itemName, -last.ActiveCount, -last.InactiveCount);
    }

    void Add(string itemName, int active, int inactive)
    {
        var last = latest.GetValueOrDefault(itemName);
        records.Add(latest[itemName] = new(Clock.Now, itemName, last.ActiveCount + active, last.InactiveCount + inactive));
    }

    public void WriteProfile()
    {
        var rows = records.Select(r => $"{r.Date:hh:mm:ss},{r.ItemName},{r.ActiveCount},{r.InactiveCount}");
        PoolRecordManager.WriteRecord("pool_deep_profile", string.Join('\n', ["date,itemName,activeCount,inactiveCount", .. rows]));
        // In use plus free is the number that existed at once: the rows 0+1, 1+0, 1+1 give 2.
        PoolRecordManager.WriteSummary(records.GroupBy(r => r.ItemName)
            .Select(item => new WarmUpInfo(item.Key, item.Max(r => r.ActiveCount + r.InactiveCount))));
    }
}
