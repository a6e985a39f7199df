namespace Zephra;

/// <summary>
/// The base of components whose object has three names: callers use one for its box, one for its position and one for the object itself.
/// </summary>
public abstract class CachedComponent : Component
{
    public SceneObject RtfmCached => Owner;
    public SceneObject TfmCached => Owner;
    public SceneObject ObjCached => Owner;
}
