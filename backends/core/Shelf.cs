using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// Records of one kind by their keys, all in memory. Code that changes a record has to <see cref="Put"/> it back, which writes it to the
/// database. If that fails, the record in memory is replaced by the stored one.
/// </summary>
public sealed class Shelf<T> where T : class
{
    /// <summary>
    /// The greatest length of a record's JSON, in characters. The limit stops a player who makes a record longer again and again.
    /// </summary>
    const int MaxRecordLength = 1_000_000;

    readonly Store store;
    readonly string kind;
    readonly Func<T, string?>? ownerOf;
    readonly Dictionary<string, T> records = [];

    /// <summary>The keys of each owner's records.</summary>
    readonly Dictionary<string, SortedSet<string>> owned = [];

    /// <summary>Reads all records of a kind. With `ownerOf`, they can also be found by their owner.</summary>
    public Shelf(Store store, string kind, Func<T, string?>? ownerOf = null)
    {
        (this.store, this.kind, this.ownerOf) = (store, kind, ownerOf);
        Read("SELECT key, json FROM record WHERE kind = $1", kind);
    }

    void Read(string sql, params object[] values)
    {
        foreach (var (key, json) in store.Rows(sql, row => (row.GetString(0), row.GetString(1)), values))
            if (Json.Compact.TryRead(json, out T? record, out string error)) Load(key, record);
            else Log.Error($"{kind} {key} is damaged: {error}");
    }

    public IReadOnlyCollection<KeyValuePair<string, T>> All => records;

    public T? Find(string key) => records.GetValueOrDefault(key);

    /// <summary>Returns the records that belong to a player, or to another owner such as a team, in the order of their keys.</summary>
    public KeyValuePair<string, T>[] Of(string owner) =>
        [.. owned.GetValueOrDefault(owner, []).Select(key => KeyValuePair.Create(key, records[key]))];

    /// <summary>Stores a new record, or one that has changed since it was found.</summary>
    public T Put(string key, T record)
    {
        Write(key, () =>
        {
            string json = Json.Compact.Write(record);
            if (json.Length > MaxRecordLength) throw new Refusal("too much to keep");
            store.Run("INSERT OR REPLACE INTO record VALUES ($1, $2, $3)", kind, key, json);
        });
        Disown(key);
        return Load(key, record);
    }

    public void Remove(string key)
    {
        Write(key, () => store.Run("DELETE FROM record WHERE kind = $1 AND key = $2", kind, key));
        Drop(key);
    }

    /// <summary>Writes in a transaction. If it fails, reads the record again: the caller may have changed it in place.</summary>
    void Write(string key, Action write) => store.Together(() =>
    {
        store.WhenRolledBack(() =>
        {
            Drop(key);
            Read("SELECT key, json FROM record WHERE kind = $1 AND key = $2", kind, key);
        });
        write();
    });

    void Drop(string key)
    {
        Disown(key);
        records.Remove(key);
    }

    T Load(string key, T record)
    {
        if (ownerOf?.Invoke(record) is { } owner)
        {
            if (!owned.TryGetValue(owner, out var keys)) owned[owner] = keys = new(StringComparer.Ordinal);
            keys.Add(key);
        }
        return records[key] = record;
    }

    void Disown(string key)
    {
        if (records.TryGetValue(key, out var record) && ownerOf?.Invoke(record) is { } owner && owned[owner].Remove(key)
            && owned[owner].Count == 0) owned.Remove(owner);
    }
}
