namespace Zephra;

/// <summary>Gives its object several names for what callers may want of it: its box, its position, or the object itself.</summary>
public abstract class CachedComponent : Component
{
    public SceneObject RtfmCached => Owner;
    public SceneObject TfmCached => Owner;
    public SceneObject ObjCached => Owner;
}
