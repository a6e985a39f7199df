using Newtonsoft.Json;

namespace Zephra;

/// <summary>
/// An object with a record about the player, which is saved as JSON under the object's key. Without a key, the record is kept in memory
/// only.
/// </summary>
public abstract class ContextHolder<T> where T : class, new()
{
    T? loaded;
    int version;

    public abstract string key { get; set; }

    /// <summary>Called with the record's JSON after it was saved. Callers of <see cref="SaveContext"/> can prevent this.</summary>
    [JsonIgnore]
    public Action<string>? OnSaveContext { get; set; }

    [JsonIgnore]
    public T record
    {
        get
        {
            if (loaded == null || version != PlayerState.Version) LoadContext();
            return loaded!;
        }
    }

    public string GetKey() => key;

    /// <summary>
    /// Reads the saved record again, and drops all changes since. Returns false if no valid record is saved under the key: a new one then
    /// begins.
    /// </summary>
    public virtual bool LoadContext()
    {
        if (key == "")
        {
            Debugger.Warning($"ContextHolder key is null for Type : {typeof(T).FullName}");
            return Begin(new());
        }
        string text = JsonFileSystem.LoadContext(key);
        try
        {
            return LoadContextFromJson(text);
        }
        catch (Exception e)
        {
            Debugger.Error($"The record \"{key}\" is damaged: it's kept as \"{key}.damaged\" and begun anew. {e.Message}");
            JsonFileSystem.SaveContext($"{key}.damaged", text);
            return LoadContextFromJson("");
        }
    }

    /// <summary>
    /// Reads the record from a JSON text. An empty text resets the record, and the method returns false. A text that isn't a record throws
    /// an exception, and changes nothing.
    /// </summary>
    public bool LoadContextFromJson(string json)
    {
        Begin(json == "" ? new() : Json.Saved.Read<T>(json) ?? throw new FormatException("There is no value in it"));
        return json != "";
    }

    /// <summary>Takes this record as the loaded one. Always returns true, so that <see cref="LoadContext"/> can return it.</summary>
    private protected bool Begin(T record)
    {
        if (loaded == null) ContextPool.Add(this);
        loaded = record;
        version = PlayerState.Version;
        return true;
    }

    /// <summary>Saves the record. A record that was never read, or that belongs to another player, has no changes to save.</summary>
    public void SaveContext(bool ignoreOnSaveContext = false)
    {
        if (loaded == null || version != PlayerState.Version || key == "") return;
        string text = Json.Saved.Write(loaded);
        JsonFileSystem.SaveContext(key, text);
        Preferences.Save();
        if (!ignoreOnSaveContext) OnSaveContext.Call(text);
    }
}
