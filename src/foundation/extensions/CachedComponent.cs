namespace Zephra;

/// <summary>The base of components that the studio's shared code works with. The properties all return the component's object.</summary>
public abstract class CachedComponent : Component
{
    public SceneObject RtfmCached => Owner;
    public SceneObject TfmCached => Owner;
    public SceneObject ObjCached => Owner;
}
