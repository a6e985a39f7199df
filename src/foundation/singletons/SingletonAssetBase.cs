namespace Zephra;

/// <summary>The base of settings that the game ships as a JSON resource. There's one object of each type.</summary>
public abstract class SingletonAssetBase<T> where T : SingletonAssetBase<T>, new()
{
    /// <summary>Null if the resource is missing.</summary>
    public static T? Instance => field ??= Load();

    protected abstract string GetPathUnderResourcesFolder();
    protected virtual void OnInitialize() { }

    static T? Load()
    {
        var asset = Json.Compact.Read<T>(Resources.Text(new T().GetPathUnderResourcesFolder()) ?? "");
        asset?.OnInitialize();
        return asset;
    }
}
