namespace Zephra;

/// <summary>What the game brings along as JSON; where that's missing or damaged, a default takes its place.</summary>
public sealed class JsonTextAssetLoader<T>(string path, T defaultInstance)
{
    /// <summary>False where it's the default.</summary>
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

    /// <summary>What the game brings along is changed where the game is made.</summary>
    public void Save(T instance) => ColoredDebug.Log($"{path} can only be saved in the editor", DebugColor.Red);
}
