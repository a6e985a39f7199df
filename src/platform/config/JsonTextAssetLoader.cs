namespace Zephra;

/// <summary>Loads settings that the game ships as JSON. If the file is missing or damaged, the default instance is used.</summary>
public sealed class JsonTextAssetLoader<T>(string path, T defaultInstance)
{
    /// <summary>Loads the settings. Returns false if they're the default instance.</summary>
    public bool TryLoad(out T instance)
    {
        instance = defaultInstance;
        if (Resources.Text(path) is not { } text) return false;
        if (!Json.Compact.TryRead(text, out T? read, out _))
        {
            ColoredDebug.Log($"Json 전환에 실패했습니다. {text}", DebugColor.Red);
            return false;
        }
        instance = read;
        return true;
    }

    /// <summary>Only writes a log entry, as the game can't change the settings that it ships.</summary>
    public void Save(T instance) => ColoredDebug.Log($"{path} can only be saved in the editor", DebugColor.Red);
}
