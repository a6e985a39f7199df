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
            if (loaded == null || version != PlayerState.Version) (loaded, version) = (LoadContext(), PlayerState.Version);
            return loaded;
        }
    }

    private protected virtual T LoadContext()
    {
        if (key == "") Debugger.Warning($"ContextHolder key is null for Type : {typeof(T).FullName}");
        else if (JsonFileSystem.LoadContext(key) is not "" and var text)
        {
            try
            {
                return LoadContextFromJson(text);
            }
            catch (Exception e)
            {
                Debugger.Error($"The record \"{key}\" is damaged: it's kept as \"{key}.damaged\" and begun anew. {e.Message}");
                JsonFileSystem.SaveContext($"{key}.damaged", text);
            }
        }
        return new();
    }

    /// <summary>Fails where the text holds no record.</summary>
    private protected virtual T LoadContextFromJson(string json) =>
        Json.Saved.Read<T>(json) ?? throw new FormatException("There is no value in it");

    /// <summary>A record that was never asked for, or is another player's, hasn't changed.</summary>
    public void SaveContext(bool ignoreOnSaveContext = false)
    {
        if (loaded == null || version != PlayerState.Version || key == "") return;
        string text = Json.Saved.Write(loaded);
        JsonFileSystem.SaveContext(key, text);
        Preferences.Save();
        if (!ignoreOnSaveContext) OnSaveContext.Call(text);
    }
}
