using Newtonsoft.Json;

namespace Zephra;

/// A thing of the game that remembers something about the player: a record, kept as text under the thing's key.
/// Without a key the record lasts no longer than the thing.
public abstract class ContextHolder<T> where T : class, new()
{
    T? loaded;
    int version;

    public abstract string key { get; set; }

    /// Hears the text of every record that is saved.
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

    /// Fails where the text holds no record.
    private protected virtual T LoadContextFromJson(string json) =>
        Json.Saved.Read<T>(json) ?? throw new FormatException("There is no value in it");

    /// A record that was never asked for, or is another player's, hasn't changed.
    public void SaveContext(bool ignoreOnSaveContext = false)
    {
        if (loaded == null || version != PlayerState.Version || key == "") return;
        string text = Json.Saved.Write(loaded);
        JsonFileSystem.SaveContext(key, text);
        Preferences.Save();
        if (!ignoreOnSaveContext) OnSaveContext.Call(text);
    }
}
