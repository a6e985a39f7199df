namespace Zephra;

/// <summary>Settings that come with the game as a JSON resource and exist once.</summary>
public abstract class SingletonAssetBase<T> where T : SingletonAssetBase<T>, new()
{
    /// <summary>Null where the resource is missing.</summary>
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
