namespace Zephra;

/// <summary>Names its object by what is wanted of it: box, place or the thing itself.</summary>
public abstract class CachedComponent : Component
{
    public SceneObject RtfmCached => Owner;
    public SceneObject TfmCached => Owner;
    public SceneObject ObjCached => Owner;
}
