namespace Zephra;

/// <summary>A base for components. All its properties return the component's object.</summary>
public abstract class CachedComponent : Component
{
    public SceneObject RtfmCached => Owner;
    public SceneObject TfmCached => Owner;
    public SceneObject ObjCached => Owner;
}
