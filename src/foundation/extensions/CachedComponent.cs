namespace Zephra;

/// <summary>
/// The base of components that the studio's shared code reaches by the names below. All of them return the component's object.
/// </summary>
public abstract class CachedComponent : Component
{
    public SceneObject RtfmCached => Owner;
    public SceneObject TfmCached => Owner;
    public SceneObject ObjCached => Owner;
}
