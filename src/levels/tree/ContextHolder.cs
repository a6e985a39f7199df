using Newtonsoft.Json;

namespace Zephra;

/// <summary>
/// A thing of the game that remembers something about the player: a record, kept as text under the thing's key. Without a key the record
/// lasts no longer than the thing.
/// </summary>
public abstract class ContextHolder<T> where T : class, new()
{
    T? loaded;
    int version;

    public abstract string key { get; set; }

    /// <summary>Hears the text of every record that is saved.</summary>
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

    /// <summary>The record is what is kept of it, whatever has changed since. False where it's begun anew.</summary>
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

    /// <summary>False without a text, which begins the record anew. One that holds no record fails and changes nothing.</summary>
    public bool LoadContextFromJson(string json)
    {
        Begin(json == "" ? new() : Read(json));
        return json != "";
    }

    private protected bool Begin(T record)
    {
        if (loaded == null) ContextPool.Add(this);
        (loaded, version) = (record, PlayerState.Version);
        return true;
    }

    private protected virtual T Read(string json) => Json.Saved.Read<T>(json) ?? throw new FormatException("There is no value in it");
    private protected virtual string Write(T record) => Json.Saved.Write(record);

    /// <summary>A record that was never asked for, or is another player's, hasn't changed.</summary>
    public void SaveContext(bool ignoreOnSaveContext = false)
    {
        if (loaded == null || version != PlayerState.Version || key == "") return;
        string text = Write(loaded);
        JsonFileSystem.SaveContext(key, text);
        Preferences.Save();
        if (!ignoreOnSaveContext) OnSaveContext.Call(text);
    }
}
