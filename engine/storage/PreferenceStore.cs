namespace Zephra.Engine;

/// <summary>Ints, floats and texts by key: in memory for all threads, and in one file that is always replaced as a whole.</summary>
public sealed class PreferenceStore
{
    /// <summary>The time that a save waits for further changes, so that they're written together.</summary>
    static readonly TimeSpan saveDelay = TimeSpan.FromSeconds(0.5);

    /// <summary>The time until the next try after the disk has refused a write: it may have been full.</summary>
    static readonly TimeSpan retryInterval = TimeSpan.FromSeconds(5);

    readonly string path;
    readonly Dictionary<string, object> values = [];
    readonly PreferenceFormat format = new();
    readonly Timer timer;
    int changes, changesSaved, changesOnDisk;
    bool isSaveDue;

    public PreferenceStore(string folder)
    {
        path = Path.Combine(folder, "preferences");
        timer = new(_ => Flush());
        if (!TryRead(path)) TryRead(Previous);
    }

    /// <summary>Whether the last write to the disk failed. Changes are kept in memory until a later try succeeds.</summary>
    public bool IsRefused { get; private set; }

    /// <summary>The file as it was before the last save. It's read if the new one is damaged.</summary>
    string Previous => path + ".old";

    /// <summary>The number of saves so far that had changes to write.</summary>
    public int Saves { get; private set; }

    /// <summary>Returns the int of this key. Returns the fallback if there's none, or if the value has another type.</summary>
    public int GetInt(string key, int fallback = 0) => Get(key, fallback);
    public float GetFloat(string key, float fallback = 0) => Get(key, fallback);
    public string GetText(string key, string fallback = "") => Get(key, fallback);

    public void SetInt(string key, int value) => Set(key, value);
    public void SetFloat(string key, float value) => Set(key, value);
    public void SetText(string key, string? value) => Set(key, value ?? "");

    /// <summary>Returns the int, float or text of this key, or null.</summary>
    public object? Find(string key)
    {
        lock (values) return values.GetValueOrDefault(key);
    }

    public bool Has(string key)
    {
        lock (values) return values.ContainsKey(key);
    }

    /// <summary>Returns all keys that begin with this text.</summary>
    public string[] KeysFrom(string beginning)
    {
        lock (values) return [.. values.Keys.Where(key => key.StartsWith(beginning))];
    }

    public void Delete(string key)
    {
        lock (values)
            if (values.Remove(key)) changes++;
    }

    public void DeleteAll()
    {
        lock (values)
        {
            if (values.Count > 0) changes++;
            values.Clear();
        }
    }

    /// <summary>Returns a copy of all values by key.</summary>
    public IReadOnlyDictionary<string, object> Copy()
    {
        lock (values) return new Dictionary<string, object>(values);
    }

    /// <summary>Replaces all values by those of a copy.</summary>
    public void Restore(IReadOnlyDictionary<string, object> copy)
    {
        lock (values)
        {
            DeleteAll();
            foreach (var (key, value) in copy) Set(key, value);
        }
    }

    public void DeleteAllBut(Func<string, bool> stays)
    {
        lock (values)
            foreach (string key in values.Keys.Where(key => !stays(key)).ToArray()) Delete(key);
    }

    T Get<T>(string key, T fallback)
    {
        lock (values) return values.GetValueOrDefault(key) is T value ? value : fallback;
    }

    /// <summary>Sets a value, which is an int, a float or a text.</summary>
    public void Set(string key, object value)
    {
        lock (values)
        {
            if (value.Equals(values.GetValueOrDefault(key))) return;
            values[key] = value;
            changes++;
        }
    }

    /// <summary>Lets an action write values that belong together: after a crash, either all of them are there or none.</summary>
    public void Together(Action write)
    {
        lock (values) write();
    }

    /// <summary>
    /// Writes all changes to the disk on another thread, within about half a second. The call itself costs next to nothing.
    /// </summary>
    public void Save()
    {
        lock (values)
        {
            if (changes == changesSaved) return;
            changesSaved = changes;
            Saves++;
            if (isSaveDue) return;
            isSaveDue = true;
        }
        timer.Change(saveDelay, Timeout.InfiniteTimeSpan);
    }

    /// <summary>Writes all changes to the disk before it returns, unless the disk refuses them.</summary>
    public void Flush()
    {
        lock (format)
        {
            int change;
            KeyValuePair<string, object>[] copy;
            lock (values)
            {
                isSaveDue = false;
                if (changes == changesOnDisk) return;
                change = changes;
                copy = values.ToArray();
            }
            try
            {
                SafeFile.Write(path, format.Pack(copy), Previous);
                lock (values) changesOnDisk = change;
                IsRefused = false;
            }
            catch (Exception e)
            {
                timer.Change(retryInterval, Timeout.InfiniteTimeSpan);
                if (IsRefused) return;
                IsRefused = true;
                Log.Error($"{path} can't be written; what changes is kept in memory only", e);
            }
        }
    }

    /// <summary>Writes the remaining changes, without another try if that fails.</summary>
    internal void Close()
    {
        Flush();
        timer.Dispose();
    }

    bool TryRead(string file)
    {
        if (!File.Exists(file)) return false;
        try
        {
            PreferenceFormat.Unpack(SafeFile.Read(file), values);
            return true;
        }
        catch (Exception e)
        {
            string aside = file + ".damaged";
            Log.Error($"{file} is damaged: it's kept as {aside}, and what was saved before it is used", e);
            try
            {
                File.Move(file, aside, overwrite: true);
            }
            catch (Exception refused) when (refused is IOException or UnauthorizedAccessException)
            {
                // The folder can't be written: the damaged file stays where it is.
            }
            return false;
        }
    }
}
